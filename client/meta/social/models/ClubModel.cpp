#include "client/meta/social/models/ClubModel.h"

#include <charconv>

namespace Tallow {

const ClubEmblem::Choice ClubEmblem::kChoices[] = {
    {"emblemBackground", 4, &ClubEmblem::Background},
    {"emblemForeground", 6, &ClubEmblem::Foreground},
    {"emblemColor", 6, &ClubEmblem::Color},
};

ClubEmblem ClubEmblem::Of(const KestrelBridge_GroupsGroupDetails& details) {
    ClubEmblem emblem;
    for (const Choice& choice : kChoices) {
        const std::string text = details.Attribute(choice.attribute);
        int32_t number = 0;
        std::from_chars(text.data(), text.data() + text.size(), number);
        if (number >= 1 && number <= choice.count) emblem.*choice.number = number;
    }
    return emblem;
}

void ClubEmblem::WriteTo(KestrelTextMap& attributes) const {
    for (const Choice& choice : kChoices)
        attributes.insert_or_assign(choice.attribute, std::to_string(this->*choice.number));
}

ClubEmblemInfo ClubEmblem::BackgroundInfo() const {
    const std::string color = std::to_string(Color);
    return {"atlas.clubEmblems.shield_" + std::to_string(Background), color,
            "atlas.clubEmblems.colors_" + color};
}

ClubEmblemInfo ClubEmblem::ForegroundInfo() const {
    return {"atlas.clubEmblems.sign_" + std::to_string(Foreground), "cream",
            "atlas.clubEmblems.colors_cream"};
}

ClubEmblemModel::ClubEmblemModel(std::string_view name, const Layer& background, const Layer& foreground)
    : TallowModelBase(name),
      _backgroundIcon(AddModel(NewModel<ColorMapImageModel>("BackgroundIcon", "", ""))),
      _foregroundIcon(AddModel(NewModel<ColorMapImageModel>("ForegroundIcon", "", ""))) {
    SetBackground(background);
    SetForeground(foreground);
}

void ClubEmblemModel::SetValue(const ClubEmblem& emblem) {
    SetBackground(emblem.BackgroundInfo());
    SetForeground(emblem.ForegroundInfo());
}

void ClubEmblemModel::Show(ColorMapImageModel& icon, const Layer& info) {
    icon.SetImage(info ? info->BaseImageName : "");
    icon.SetColorMap(info ? info->ColorMapImageName : "");
}

ClubModel::ClubModel(std::string_view name, const DetailedGroupHandle& club)
    : TallowModelBase(name),
      _emblem(AddModel(NewModel<ClubEmblemModel>("Emblem", ClubEmblem().BackgroundInfo(),
                                                 ClubEmblem().ForegroundInfo()))) {
    SetValue(club);
}

void ClubModel::SetValue(const DetailedGroupHandle& club) {
    if (!club) return;
    _club = club;
    const KestrelBridge_GroupsGroupDetails details = club->GetDetails();
    _clubName->SetValue(club->GetGroupName());
    _description->SetValue(details.Attribute(ClubAttributes::kDescription));
    _maxMemberCount->SetValue(details.maxSize);
    _isFreeJoin->SetValue(details.isFreeJoin);
    _emblem->SetValue(ClubEmblem::Of(details));
    SetMemberCount(details.size);
}

void ClubModel::SetMemberCount(int32_t count) {
    _memberCount->SetValue(count);
    _isFull->SetValue(count >= _maxMemberCount->AsInt());
    const char* const admission =
        _isFreeJoin->AsBool() ? "CLUBS_ADMISSION_OPEN" : "CLUBS_ADMISSION_ON_REQUEST";
    _admission->SetValue(_isFull->AsBool() ? "CLUBS_ADMISSION_FULL" : admission);
}

}  // namespace Tallow
