/*
 * Turns kinds of stages into glyphs, singly or summed up for an area. ChapterStageIconBar gathers
 * the area's stages, groups them by kind and hands each group to one of the ChapterStageIcon nodes
 * below it. The icon picks its sprite by kind and writes the size of the group.
 */
namespace Tideward.Features.Chapters;

/// <summary>The glyph of a kind of stage, with a count where there is more than one.</summary>
public sealed class ChapterStageIcon : Component
{
    [Part] private Image glyph = null!;
    [Part] private Label num = null!;

    public void SetIcon(StageData stage, int number = 1) => SetIcon(stage.SceneType, stage.SceneSubType, number);

    public void SetIcon(SceneType stageType, SceneSubType stageSubType = default, int number = 1)
    {
        glyph.Sprite = Game.Load<Sprite>("icon_" + GlyphOf(stageType, stageSubType));
        num.Text = number > 1 ? $"{number}" : "";
    }

    /// <summary>
    /// The order of the arms matters: the sub-kind counts only for kinds not named above it, so a
    /// StoryMission with Defence keeps its flag, while a DailyMission with Defence gets the shield.
    /// </summary>
    private static string GlyphOf(SceneType kind, SceneSubType subKind) => kind switch
    {
        SceneType.StoryMission or SceneType.CharacterStory => "flag-objective",
        SceneType.UnlockMission or SceneType.AreaUnlockMission => "treasure-map",
        SceneType.UrgentBounty => "stopwatch",
        SceneType.PromotionMission => "upgrade",
        SceneType.PersonalDungeon or SceneType.WeeklyDungeon => "mecha-head",
        SceneType.MobileBasePreMission => "lighthouse",
        _ when subKind == SceneSubType.Defence => "shield",
        _ when subKind == SceneSubType.Protect => "cargo-crate",
        _ => "crossed-swords",
    };
}

/// <summary>Sums up what an area has on offer: its open story stages, and the missions that will not wait.</summary>
public sealed class ChapterStageIconBar : Component
{
    public void SetAreaData(AreaData area)
    {
        SceneType[] missions = [SceneType.MobileBasePreMission, SceneType.UrgentBounty, SceneType.DailyMission];
        // Groups keep the order in which their first stage appears, so story comes first. Only
        // bounties and dailies split by sub-kind: two Defence dailies and one Protect daily make
        // two icons, the first with a 2.
        var kinds = DataTools.GetStages(area.ID, SceneType.StoryMission, noFinish: true)
            .Concat(DataTools.GetPromotionStage() is { } promotion && promotion.AreaID == area.ID ? [promotion] : [])
            .Concat(missions.SelectMany(kind => DataTools.GetAreaStages(area.ID, kind)))
            .GroupBy(stage =>
                (stage.SceneType, stage.SceneType is SceneType.UrgentBounty or SceneType.DailyMission ? stage.SceneSubType : 0))
            .ToList();
        // Inactive icons are included, or those hidden by an earlier call could not come back.
        // Kinds beyond the number of icons are not shown.
        foreach (var (place, icon) in Node.GetAllBelow<ChapterStageIcon>(includeInactive: true).Index())
        {
            icon.Node.Active = place < kinds.Count;
            if (icon.Node.Active)
                icon.SetIcon(kinds[place].First(), kinds[place].Count());
        }
    }
}
