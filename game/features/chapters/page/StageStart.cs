using Tideward.Features.Building;
using Tideward.Map;
using static Tideward.Data.DataTools;

namespace Tideward.Features.Chapters;

/// <summary>The last checks before a stage, and the choice of who goes.</summary>
public static class StageStart
{
    private const int BagFullText = 10014130, MakeRoomText = 10011545, ToTheWorksText = 10021036, GoOnText = 10073101;
    private const int LunchText = 10019178;
    private const int DungeonLockedText = 10011546;
    private const int DungeonNotOpenText = 10013462;
    private const int LaunchSound = 100100100;
    private const float DiveSeconds = 0.6f;

    extension(GameTools)
    {
        /// <summary>Starts a stage with the first team, past the chart and the readiness page.</summary>
        public static Routine? DirectlyGoBattleScene(int stageId) =>
            !Battle.IsStarting && DatasManager.Get<StageData>(stageId) is { } stage
                ? Game.instance.Run(Battle.StartBattle(new StageSortie(stage, Squads.Of(1))))
                : null;
    }

    public static DungeonData? DungeonOf(StageData stage) =>
        stage.SceneType == SceneType.PersonalDungeon && int.TryParse(stage.SceneFunctionPara, out var id)
            ? DatasManager.TryGet1<DungeonData>(id)
            : null;

    /// <summary>False after it has told the player what keeps her out.</summary>
    public static bool Check(StageData stage)
    {
        if (!DataTools.MayEnter(stage, warn: true))
            return false;
        if (stage.SceneFunctionType != SceneFunctionType.LinkedDungeon || DungeonOf(stage) is not { } dungeon)
            return true;

        if (!DataTools.CheckDungeonUnlocked(dungeon))
            UGUITools.Tell(DungeonLockedText);
        else if (!DataTools.CheckDungeonOpenTime(dungeon))
            UGUITools.Tell(DungeonNotOpenText, dungeon.DungeonName, DataTools.GetDungeonOpenTime());
        else
            return true;
        return false;
    }

    /// <summary>
    /// Lets the player choose her team on the readiness page, unless she has put that away for today, and starts.
    /// </summary>
    /// <param name="sortie">A plain one if there is none.</param>
    /// <param name="focus">Told when that page opens and closes.</param>
    public static void Prepare(StageData stage, Func<Squads, Sortie>? sortie = null, Action<bool>? focus = null)
    {
        MentionFullBag(stage);
        MentionLunch(stage);
        if (stage.MapID != 0)
        {
            HeldRun.AskBefore(stage, () => Game.instance.Run(EnterMap(stage)));
            return;
        }

        Prepare(new Readiness(stage, sortie, focus));
    }

    /// <summary>For a way of fighting whose readiness differs from that of a plain stage.</summary>
    public static void Prepare(Readiness readiness)
    {
        // A team that has been dissolved since is no longer among them.
        var standing = readiness.StandingTeam;
        var team = readiness.Teams.FirstOrDefault(team => standing == 0 || team.Number == standing);
        if (!readiness.DoNotShowThis || team is null or { Pilots.Count: 0, Cast.Count: 0 })
            readiness.Show();
        else if (readiness.Check(team))
            readiness.Start(team);
    }

    /// <summary>
    /// Before a challenge the player can make room for what it brings, go on all the same, or stay where she is.
    /// </summary>
    public static void OfferRoom(Action goOn)
    {
        if (DataTools.AreStoresFull)
        {
            UGUITools.ShowGeneralAlter(
                GetLanguageString(MakeRoomText), ok: GetLanguageString(ToTheWorksText), cancel: GetLanguageString(GoOnText),
                okEvent: _ => DevelopDoor.OpenAt(RecruitWidgetUI.DismantleTab), cancelEvent: _ => goOn(), wayOut: () => { });
        }
        else
        {
            goOn();
        }
    }

    /// <summary>Also one that is still running, for which the player left it.</summary>
    /// <param name="stay">She would rather keep the run that she holds on another map.</param>
    public static void OpenMap(StageData stage, Action? stay = null) => HeldRun.AskBefore(stage, () => ShowMap(stage), stay);

    /// <summary>Back to the squads that are out: onto the map that the player has left, or else to the chart.</summary>
    public static void Rejoin()
    {
        if (HeldRun.Stage is { SceneType: not SceneType.CharacterStory } held)
            OpenMap(held);
        else
            Doors.Open(ButtonOpenType.Sortie);
    }

    private static void ShowMap(StageData stage)
    {
        UICommonData.stageId = stage.ID;
        OLUIPage.ShowPage<MapInfoPage>();
    }

    /// <summary>The chart comes close, and the story has its say, before the map opens.</summary>
    private static IEnumerator<Wait> EnterMap(StageData stage)
    {
        NavController.PreLoadLevelAssets(stage.MapID);
        if (DataTools.GetLeaderGirlDataByGroup(1) is { } leader)
            Game.TryPlayVoice(leader.Id, (int)VoiceInner._moveout);
        Game.instance.criManager.Stop(SoundSetting.Music);
        Game.Play(LaunchSound);
        using (OLUIRoot.LockInput())
        {
            OLUIPage.GetUIPage<ChapterPage>()?.Dive();
            yield return Wait.RealSeconds(DiveSeconds);
        }

        var scene = DataTools.CheckDialog(DialogTrigger.BeforeEnterStage, stage.ID, 0);
        if (scene > 0 && !HeardScenes.IsKnown(stage, scene))
        {
            var isTold = false;
            DataTools.TriggerDialog(scene, stage.ID, null, () => isTold = true, stopBGM: true);
            yield return Wait.Until(() => isTold);
            HeardScenes.Note(stage, scene);
        }

        ShowMap(stage);
    }

    /// <summary>It does not keep the player from a battle, since the pieces that do not fit come by letter.</summary>
    private static void MentionFullBag(StageData stage)
    {
        var bringsPieces = stage.AwardProview.Concat(stage.FirstAwardProview).Any(id => new Goods(id, 1).IsPiece);
        if (bringsPieces && DataTools.AreStoresFull)
            UGUITools.ShowFloatWords(GetLanguageString(BagFullText));
    }

    public static void MentionLunch(StageData stage)
    {
        if (DataTools.GetLunchStrength(stage.ID) is > 0 and var strength)
            UGUITools.ShowFloatWords(GetLanguageString(LunchText, $"{strength:0%}"));
    }
}
