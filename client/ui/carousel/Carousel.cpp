#include "client/ui/carousel/Carousel.h"

#include "client/ui/interaction/InputGate.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

AUTHORED(CarouselBinder);
AUTHORED(CarouselController);
INJECT_FIELDS(CarouselController, GameComponent, _inputGate)

int CarouselBinder::ContentSize() const {
    const ListModelCollection* pages = _contentRelativeListBinder->DataContext();
    return pages ? pages->Count() : 0;
}

void CarouselBinder::SmoothFocus(int focusIndex, float focusTime, Engine::Ease ease) {
    if (DataContext() && DataContext()->CanScroll())
        _scrollRect->SmoothFocus(_contentRelativeListBinder->GetIndexedObjectTransform(focusIndex), focusTime,
                                 ease);
}

void CarouselController::OnCreated() {
    _carousel = Object().Get<CarouselBinder>();
    Subscribe<&CarouselController::OnModelDataChanged>(_carousel->OnModelDataChanged, this);
    _carousel->ScrollRect().OnDragEvent.Listen(*this, [this](Engine::Vector2) { OnInteraction(); });
}

int CarouselController::CurrentPage() const {
    return _carousel->DataContext() ? _carousel->DataContext()->CurrentIndex() : CarouselModel::kNoPage;
}

bool CarouselController::CanScroll() const {
    return _carousel->DataContext() && _carousel->DataContext()->CanScroll() && _carousel->ContentSize() > 1;
}

bool CarouselController::CanResumeAutoScrollAfterInteraction() const {
    return _resumeAutoScrollAfterInteraction && CanAutoScroll() &&
           _secondsAfterLastInteractionToResumeAutoScroll > 0;
}

void CarouselController::ResetController() {
    _wasLastTransitionAutoScroll = false;
    StopRoutines();
}

// Called when the carousel's model has changed. After an automatic step, waits for the next one. Any other
// change counts as made by the player, even the one that sets the first page.
void CarouselController::OnModelDataChanged() {
    if (!_wasLastTransitionAutoScroll) return OnInteraction();
    ResetController();
    if (CanAutoScroll()) StartRoutine(AutoScroll());
}

void CarouselController::OnInteraction() {
    ResetController();
    if (CanResumeAutoScrollAfterInteraction()) StartRoutine(ResumeAutoScroll());
}

void CarouselController::InteractTransition(int step) {
    OnInteraction();
    MoveBy(step, _isCyclicScrollingEnabled);
}

bool CarouselController::MoveBy(int step, bool wraps) {
    if (!CanScroll()) return false;
    const int count = _carousel->ContentSize();
    int page = CurrentPage() + step;
    if (page >= count) page = wraps ? 0 : CurrentPage();
    if (page < 0) page = wraps ? count - 1 : 0;
    if (page == CurrentPage()) return false;
    _carousel->SmoothFocus(page, _smoothFocusTimeSeconds, _ease);
    if (_pages) _inputGate->OnNews(*_pages, _smoothFocusTimeSeconds + InputGate::kTimeToLook);
    return true;
}

// Waits, and then scrolls to the next page, or from the last page back to the first. Scrolling back passes
// the pages in between, which counts as an interaction of the player, so the next pause is as long as after
// an interaction.
Engine::Routine CarouselController::AutoScroll() {
    co_await Engine::Seconds(_autoScrollTimeSeconds);
    _wasLastTransitionAutoScroll = CanAutoScroll() && MoveBy(1, true);
}

Engine::Routine CarouselController::ResumeAutoScroll() {
    co_await Engine::Seconds(_secondsAfterLastInteractionToResumeAutoScroll);
    if (!CanResumeAutoScrollAfterInteraction()) co_return;
    co_await Engine::NextFrame();
    _wasLastTransitionAutoScroll = CanAutoScroll() && MoveBy(1, true);
}

}  // namespace Tallow
