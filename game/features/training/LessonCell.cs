/*
 * Fills one sheet from a mission and the player's season record. A mission that is missing from
 * season.ActivityMissions is locked: the padlock and the condition take the place of the
 * description, and the button cannot be pressed. Show sets each of these states both ways, so a
 * cell can be filled again with another mission.
 */
namespace Tideward.Features.Training;

/// <summary>A lesson or a drill on a sheet that is pinned to the board.</summary>
public sealed class LessonCell : Component
{
    private const int DrillText = 10012116, AfterText = 10023712;

    [Part(".")] private Button button = null!;
    [Part] private StagePicture levelIcon = null!;
    [Part] private Label lbl_levelName = null!, lbl_leveltype = null!, lbl_Current = null!, lbl_degree = null!;
    [Part] private IconSwitcher[] kuais = [];
    [Part("Lock")] private Node padlock = null!;
    [Part("New")] private Node isNew = null!;
    [Part("Lock/Words")] private Label opensAfter = null!;

    /// <summary>The lesson after which it can be fought.</summary>
    public static string WhatOpens(ActivityRevozudData mission) => DataTools.GetLanguageString(
        AfterText, DatasManager.TryGet1<ActivityRevozudData>(mission.PreMission)?.MissionTitle);

    public void Show(ActivityRevozudData mission, ProtoActivity season, Action<ActivityRevozudData> choose)
    {
        var record = season.ActivityMissions.GetValueOrDefault(mission.ID);
        var isDrill = mission.RevozudMissionType == RevozudMissionType.Repeat;
        lbl_levelName.Text = mission.MissionName;
        lbl_leveltype.Text = isDrill ? DataTools.GetLanguageString(DrillText) : mission.MissionTitle;
        lbl_Current.Text = mission.MissionDesc;
        lbl_degree.Text = isDrill ? DungeonLevelRow.GetDifficulty(mission.Degree) : "";
        levelIcon.AssetName = DatasManager.Get<StageData>(mission.StageID)!.Image;
        // Each star reads one bit, the lowest first. A StarMark of 5, binary 101, lights stars 0
        // and 2 and leaves star 1 dark; without a record, all stay dark.
        foreach (var (bit, star) in kuais.Index())
            star.SelectIndex = record?.StarMark >> bit & 1 ?? 0;
        padlock.Active = record is null;
        // Open but not yet completed. A locked mission has no record and does not match.
        isNew.Active = record is { CompleteCount: 0 };

        // What opens the lesson stands in the place of what it is about.
        lbl_Current.Node.Active = record is not null;
        opensAfter.Text = WhatOpens(mission);
        button.Interactable = record is not null;
        // Set anew with each mission, as the handler holds the one it was made for.
        button.OnClick = _ => choose(mission);
        button.Node.Get<GreyButton>()!.Explain = () => UGUITools.ShowFloatWords(opensAfter.Text);
    }
}
