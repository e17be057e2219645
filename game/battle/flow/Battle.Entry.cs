namespace Tideward.Battles.Flow;

// The way into a battle and out of it. These routines outlive pages and the battle: run them on Game.instance.
public sealed partial class Battle
{
    private const int LaunchSound = 100100100;
    private const int LaunchedSound = 100110000;
    private const float MusicHoldSeconds = 1.25f;

    public static bool pauseStartBattleBGM { get; private set; }

    /// <summary>Opens the battle chosen in <see cref="UICommonData"/>; the screen is drawn into the touched point.</summary>
    public static IEnumerator<Wait> StartBattle(Vector2? touched = null)
    {
        if (!HasInstance)
            yield return Wait.For(TellStory(DataTools.DialogTrigger.BeforeEnterStage, OLUIPage.DestroyAllPage));
        Game.Play(LaunchSound);
        var musicTime = Clock.Time + MusicHoldSeconds;
        var followsBattle = HasInstance;
        using var inputLock = OLUIRoot.LockInput();
        pauseStartBattleBGM = true;
        try
        {
            var camera = OLUIRoot.Create().guiScreenCamera;
            yield return Wait.For(BattleInitTransition.Begin(camera, touched ?? Screen.Size / 2, followsBattle ? 1 : 0));
            if (followsBattle)
                Dismantle();
            OLUIPage.DestroyAllPage();
            Game.HaltPreLoad();
            if (!followsBattle)
                Game.instance.resourceManager.ClearCaches(ClearRule.WithOutBattleKeep);
            yield return Wait.Frame;

            if (!followsBattle)
                Game.UnloadUnusedAssets();
            Game.Load<Template>(nameof(GameObjectName.Stage))!.Spawn();
            while (BattleInitTransition.isPlaying)
            {
                pauseStartBattleBGM = Clock.Time <= musicTime;
                yield return Wait.Frame;
            }
        }
        finally
        {
            pauseStartBattleBGM = false;
        }

        Game.Play(LaunchedSound);
    }

    public static IEnumerator<Wait> EndBattle(bool preLoadNextUI = false)
    {
        if (!HasInstance)
        {
            yield return Wait.Frame;
            yield break;
        }

        var isOnMap = instance.battleLevelData.StageData?.MapID > 0;
        Dismantle();
        Game.instance.resourceManager.ClearCaches(isOnMap ? ClearRule.WithOutBattleKeep : ClearRule.All);
        yield return Wait.Frame;
        Game.UnloadUnusedAssets();
        yield return Wait.Frame;
        if (preLoadNextUI)
            PreLoadBattleEndPage();
    }

    /// <summary>Plays the story that the chosen battle has for a moment, if any, and ends while the screen is black.</summary>
    /// <param name="clearScreen">Runs behind the fade into the story.</param>
    public static IEnumerator<Wait> TellStory(DataTools.DialogTrigger moment, Action clearScreen)
    {
        var isTold = false;
        var battleId = UICommonData.CurrentBattleSceneId;
        if (DataTools.TriggerDialog(moment, UICommonData.stageId, battleId, clearScreen, () => isTold = true, stopBGM: true))
            yield return Wait.Until(() => isTold);
    }

    public static void PreLoadBattleEndPage() => WayBack.Current.PreLoad();

    /// <summary>Shows the page that the stage was started from, and ends when it is there.</summary>
    public static IEnumerator<Wait> Back(bool win)
    {
        DataCenter.Data.ClientData.playerBuffIndices = [];
        DataCenter.Data.ClientData.notPlayerBuffIndices = [];
        return WayBack.Current.Show(win);
    }

    private static void Dismantle()
    {
        instance.Node.Destroy();
        Game.instance.resourceManager.HaltAll();
    }
}
