using static Tideward.Data.DataTools;

namespace Tideward.Features.Chapters;

/// <summary>The last checks before a stage, and its start with the server.</summary>
public static class StageStart
{
    private const int BagFullText = 10011545;
    private const int DungeonLockedText = 10011546;
    private const int DungeonNotOpenText = 10013462;

    /// <summary>From the request to the battle's first frame.</summary>
    public static bool IsUnderWay { get; private set; }

    extension(GameTools)
    {
        /// <summary>Starts a stage with the first team, past the chart and the readiness page.</summary>
        public static void DirectlyGoBattleScene(int stageId)
        {
            if (!IsUnderWay && DatasManager.Get<StageData>(stageId) is { } stage)
                Game.instance.Run(Launch(stage, team: 1));
        }
    }

    public static DungeonData? DungeonOf(StageData stage) =>
        stage.SceneType == SceneType.PersonalDungeon && int.TryParse(stage.SceneFunctionPara, out var id)
            ? DatasManager.TryGet1<DungeonData>(id)
            : null;

    /// <summary>False after it has told the player what keeps her out.</summary>
    public static bool Check(StageData stage)
    {
        if (!DataTools.JudgeStageLimit(stage, warn: true) || !CheckBag())
            return false;
        if (stage.SceneFunctionType != SceneFunctionType.LinkedDungeon || DungeonOf(stage) is not { } dungeon)
            return true;

        if (!DataTools.JudgeStageComplate(dungeon.UnlockStageID))
            Tell(DungeonLockedText);
        else if (!DataTools.CheckDungeonOpenTime(dungeon))
            Tell(DungeonNotOpenText, dungeon.DungeonName, DataTools.GetDungeonOpenTime());
        else
            return true;
        return false;
    }

    public static bool CheckBag()
    {
        if (!DataTools.JudgeBackPackVolume())
            return true;
        UGUITools.ShowGeneralAlter(
            GetLanguageString(BagFullText), cancel: "", okEvent: _ => Doors.Open(ButtonOpenType.MechaDecompose));
        return false;
    }

    /// <summary>
    /// Lets the player choose her team on the readiness page, unless she has put that away for today, and starts.
    /// </summary>
    /// <param name="focus">Told when that page opens and closes.</param>
    public static void Prepare(StageData stage, int activityId = 0, Action<bool>? focus = null)
    {
        if (stage.MapID != 0 || ReadinessPage.DoNotShowThis)
        {
            Game.instance.Run(Launch(stage, team: 1, activityId));
            return;
        }

        OLUIPage.ShowPage<ReadinessPage>(new ReadinessPage.InitData
        {
            battleIndices = [stage.BattleID[0]],
            stageIndex = stage.ID,
            startAction = () => Game.instance.Run(Launch(stage, DataCenter.Data.ClientData.FightingGroupID, activityId)),
            showAction = () => focus?.Invoke(true),
            hideAction = () => focus?.Invoke(false),
        });
    }

    /// <summary>Run it on the game: the battle destroys every page. A refusal is shown by the connection.</summary>
    public static IEnumerator<Wait> Launch(StageData stage, int team, int activityId = 0)
    {
        if (stage.MapID != 0)
            throw new NotImplementedException("the way into a stage map");

        var model = DataCenter.Data;
        if (DataTools.GetLeaderGirlDataByGroup(team) is { } leader)
            Game.TryPlayVoice(leader.Id, (int)VoiceInner._moveout);
        model.ClientData.InitBattleData(stage);
        model.ClientData.FightingGroupID = team;
        model.ClientData.activityId = activityId;
        var start = ServerManager.BattleStart(
            stage.ID, UICommonData.CurrentBattleSceneId, model.BattleGroup[team].Id, activityId);
        IsUnderWay = true;
        try
        {
            yield return start;
            if (!start.IsSuccess())
            {
                OLUIPage.ClosePage(OLUIPage.GetUIPage<ReadinessPage>());
                yield break;
            }

            Analytics.MissionBegun($"{stage.ID}");
            MenuBar.SetEnabled(false);
            UntoldStory.Expect(stage);
            yield return Wait.For(Battle.StartBattle(OLUIPage.GetUIPage<ChapterPage>()?.lastHitScreenPosition));
        }
        finally
        {
            IsUnderWay = false;
        }
    }

    private static void Tell(int textId, params object[] values) =>
        UGUITools.ShowGeneralAlter(string.Format(GetLanguageString(textId), values));
}
