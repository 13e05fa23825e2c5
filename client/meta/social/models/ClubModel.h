#pragma once

#include "client/sdkbridge/social/KestrelBridge_GroupsGroup.h"
#include "client/ui/binders/ImageModels.h"

namespace Tallow {

// The keys of a club's attributes.
namespace ClubAttributes {
inline constexpr char kDescription[] = "description";
}

// One layer of an emblem: a grey sprite, and the map that colours it.
struct ClubEmblemInfo {
    std::string BaseImageName, ColorName, ColorMapImageName;
};

// A club's emblem. The attributes of the club describe the emblem by three numbers, which count from 1.
struct ClubEmblem {
    struct Choice {
        const char* attribute;
        int32_t count;
        int32_t ClubEmblem::* number;
    };
    static const Choice kChoices[3];

    // Reads the emblem from the club's attributes. A number that is missing or out of range becomes 1.
    static ClubEmblem Of(const KestrelBridge_GroupsGroupDetails& details);
    void WriteTo(KestrelTextMap& attributes) const;
    ClubEmblemInfo BackgroundInfo() const;
    ClubEmblemInfo ForegroundInfo() const;

    int32_t Background = 1, Foreground = 1, Color = 1;
};

// The model of an emblem: "BackgroundIcon" and "ForegroundIcon".
class ClubEmblemModel final : public TallowModelBase {
  public:
    using Layer = std::optional<ClubEmblemInfo>;

    ClubEmblemModel(std::string_view name, const Layer& background, const Layer& foreground);

    const Layer& BackgroundIconInfo() const { return _background; }
    const Layer& ForegroundIconInfo() const { return _foreground; }
    void SetBackground(const Layer& info) { Show(*_backgroundIcon, _background = info); }
    void SetForeground(const Layer& info) { Show(*_foregroundIcon, _foreground = info); }
    void SetValue(const ClubEmblem& emblem);

  private:
    static void Show(ColorMapImageModel& icon, const Layer& info);

    Layer _background, _foreground;
    ModelRef<ColorMapImageModel> _backgroundIcon, _foregroundIcon;
};

// The model of a club, for lists and headings. Players have written its name and description, so never use
// them as markup, as a format or as a text id.
class ClubModel final : public TallowModelBase {
  public:
    ClubModel(std::string_view name, const DetailedGroupHandle& club);

    const DetailedGroupHandle& Club() const { return _club; }
    void SetValue(const DetailedGroupHandle& club);  // null: changes nothing
    void SetMemberCount(int32_t count);

  private:
    DetailedGroupHandle _club;
    ModelRef<StringModel> _clubName = AddModel(StringModel::Create("Name"));
    ModelRef<StringModel> _description = AddModel(StringModel::Create("Description"));
    ModelRef<IntModel> _memberCount = AddModel(IntModel::Create("MemberCount"));
    ModelRef<IntModel> _maxMemberCount = AddModel(IntModel::Create("MaxMemberCount"));
    ModelRef<BoolModel> _isFreeJoin = AddModel(BoolModel::Create("IsFreeJoin"));
    ModelRef<BoolModel> _isFull = AddModel(BoolModel::Create("IsFull"));
    ModelRef<StringModel> _admission = AddModel(StringModel::Create("Admission", "", true));
    ModelRef<ClubEmblemModel> _emblem;
};

}  // namespace Tallow
