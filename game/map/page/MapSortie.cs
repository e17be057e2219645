using static Tideward.Data.MapBattleData;

namespace Tideward.Map;

/// <summary>
/// A battle of an encounter on a stage map, which may have several. Their results are kept in the map's save, and a win leads
/// straight to the next.
/// </summary>
/// <param name="battles">The list of the save, of which this one is the first without a result.</param>
/// <param name="isSurprise">The enemy has seen the squad first, so it is already in place.</param>
/// <param name="origin">Where on the screen they have met.</param>
public sealed class MapSortie(StageData stage, Squads squads, List<MapBattleData> battles, bool isSurprise,
    Vector2 origin = default)
    : Sortie(stage, squads, battles[FirstUnfought(battles)].battleIndex)
{
    private const int LeaveQuestionText = 10019805, LeaveWithLastText = 10019806;

    private readonly MapBattleData battle = battles[FirstUnfought(battles)];

    public override bool DecidesStage => false;

    /// <summary>Whoever breaks a battle off leaves the map, too.</summary>
    public override string LeaveQuestion => DataTools.GetLanguageString(
        NavController.navSceneData!.navPlayerDatas.Count > 1 ? LeaveQuestionText : LeaveWithLastText);

    public override int Round { get; } = FirstUnfought(battles);

    public override IReadOnlyList<StagePartData> Series =>
        [.. battles.Select(each =>
            DatasManager.Get<StagePartData>(DatasManager.Get<BattleData>(each.battleIndex)!.BattleCompileID)!)];

    public override bool WalksIn => base.WalksIn && !isSurprise;
    public override string Scene => Script.useMapScene && battle.sceneName.Length > 0 ? battle.sceneName : base.Scene;
    public override int Music => battle.sceneMusic;
    public override float PilotStrength => base.PilotStrength * battle.playerBuffvalues;
    public override float MonsterStrength => battle.enemyBuffvalues;
    public override Vector2 Origin => origin;

    public override bool Settle(Outcome outcome)
    {
        battle.isBattleWin = outcome.IsWon ? Won : outcome.IsRetreat ? BrokenOff : Lost;
        NavController.AddBattleStatic(outcome);
        return outcome.IsWon;
    }

    /// <summary>The squad goes on as it is.</summary>
    public override Sortie? Next(Outcome outcome) => outcome.IsWon && battles.Exists(each => each.isBattleWin == Unfought)
        ? new MapSortie(Stage, Squads with { States = outcome.Pilots }, battles, isSurprise: false, origin)
        : null;

    /// <summary>
    /// The first battle of a run, the one that the map is about, and whatever has to be told at length have a page. The map
    /// itself tells of the others.
    /// </summary>
    public override bool HasResult(Outcome outcome) => base.HasResult(outcome)
        && (!outcome.IsWon || !IsBrief || (outcome.Before is { } old && old.teamLevel < DataCenter.Data.User.Level)
            || DataCenter.Data.protoView.Exists(DataTools.IsGirlAward));

    public override void PreLoad()
    {
        OLUIPage.PreLoadPage<MapInfoPage>();
        NavController.PreLoadLevelAssets(Stage.MapID);
    }

    public override IEnumerator<Wait> Return(bool won)
    {
        UICommonData.stageId = Stage.ID;
        return Show<MapInfoPage>(won && IsBrief ? MapInfoPage.BriefWin : null);
    }

    private bool IsBrief => BattleId != Stage.BattleID[0] && NavController.navSceneData?.navStatisticsDatas.Count > 1;

    private static int FirstUnfought(List<MapBattleData> battles) => battles.FindIndex(each => each.isBattleWin == Unfought);
}
