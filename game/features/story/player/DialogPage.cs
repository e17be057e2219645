namespace Tideward.Features.Story;

/// <summary>The page on which every story script plays, over whatever else is on the screen.</summary>
public sealed class DialogPage : OLUIPage<PlayDialogManage>
{
    /// <summary>Seconds into black, and as many out of it; over a battle, and once the reader has skipped, it goes quickly.</summary>
    public const float FadeSeconds = 1, QuickFadeSeconds = 0.5f;

    /// <summary>The same where the whirl into a battle has darkened the screen already.</summary>
    private const float DarkFadeSeconds = 0.15f;

    private const int VowVoice = 10;

    /// <summary>From it on the first line can be read through the black.</summary>
    private const float ReadableAlpha = 0.5f;

    /// <summary>Runs when the last script of a chain has ended.</summary>
    private static Action? dialogAction;

    /// <summary>The black out of which the story comes.</summary>
    private static BlackTransition? cover;

    static DialogPage() => World.Resetting += () =>
    {
        dialogAction = null;
        cover = null;
        Music = null;
        dialogEnable = false;
    };

    public DialogPage() : base(UIType.PopUp, UIMode.NoNeedBack, UICollider.None) => uiPath = "DialogPage";

    /// <summary>A story is showing or about to show.</summary>
    public static bool dialogEnable { get; set; }

    /// <summary>Whoever still goes on from the page before would pass a line that she hasn't seen.</summary>
    public static bool IsDark => cover.IsAlive() && cover.photo.Alpha > ReadableAlpha;

    /// <summary>What the story has begun to play. It may go on from one script to the next.</summary>
    public static BaseAtom? Music { get; set; }

    public int stageID { get; private set; } = -1;
    public bool stopBGM { get; private set; }
    public bool isInBattle { get; private set; }

    protected override bool IsMessage => true;

    /// <summary>Plays a script. One that is missing, or that the player has chosen to skip, only runs the two actions.</summary>
    /// <param name="startAction">Runs when the screen is covered, before the story.</param>
    /// <param name="endAction">Runs when the screen is covered again, after it.</param>
    public static void ShowDialogPage(
        int dialogID, Action? startAction = null, Action? endAction = null, int stageid = -1, bool stopBGM = false,
        bool isInBattle = false, float blackNormalTime = FadeSeconds, int transitionType = 0) =>
        Open(DatasManager.Get<DialogActionDatas>(dialogID), startAction, endAction, new(stageid, stopBGM, isInBattle),
            blackNormalTime, transitionType);

    /// <summary>A pilot says her vow in front of a background.</summary>
    public static void ShowVoiceDialogPage(int girlid, int backgroundIndex, Action? startAction = null, Action? endAction = null)
    {
        var look = new DialogCameraAction { size = 6, x = 3.2f, duration = 0.1f, nextNodeList = [1] };
        var enter = new DialogCreateDialogRole
        {
            roleids = [-girlid],
            skins = [DialogCreateDialogRole.WornSkin],
            pos = [2],
            BackgroundID = backgroundIndex,
            nextNodeList = [2],
        };
        var skin = DataTools.GetGirlSkinDataByGrilId(girlid);
        var vow = DatasManager.Get<VoiceData>(skin?.GetVoiceIdFrom(VowVoice) ?? 0)?.GetText() ?? "";
        var speech = new DialogRoleMessageAction { dialogID = girlid, msg = [vow] };
        var script = new DialogActionDatas { dataList = [look, enter, speech] };
        Open(script, startAction, endAction, new(StageId: -1, StopBGM: false, IsInBattle: false), FadeSeconds, transitionType: 0);
    }

    /// <summary>Closes the page and runs what waited for the story.</summary>
    public static void EndAction() => TakeAction()?.Invoke();

    /// <summary>Closes the page; what waited for the story never runs.</summary>
    public static void DestoryImmediate() => TakeAction();

    public override void Active()
    {
        base.Active();
        dialogEnable = true;
        if (isInBattle)
            Game.instance.criManager.SetBGMLowVolume(true);
        if (stopBGM)
            Game.instance.criManager.Stop(SoundSetting.Music);
        ui.PlayDialog((DialogActionDatas)data!);
    }

    public override void StepBack() => ui.StepBack();

    public override void Destory()
    {
        if (isInBattle && isActived)
            Game.current?.criManager.SetBGMLowVolume(false);
        dialogAction = null;
        dialogEnable = false;
        base.Destory();
    }

    private static void Open(
        DialogActionDatas? script, Action? startAction, Action? endAction, Setting setting, float seconds, int transitionType)
    {
        if (script is null or { dataList: [] } || setting.StageId == LocalUserStorage.skipStoryBossStageID)
        {
            startAction?.Invoke();
            EndAction();
            endAction?.Invoke();
            return;
        }

        dialogEnable = true;
        if (script.OpensAtOnce || setting.IsInBattle || BlackTransition.IsChanging)
        {
            Start();
            return;
        }

        var inputLock = OLUIRoot.LockInput();
        Game.instance.CreateTransition(
            inputLock.Dispose + (Action)Start, type: transitionType,
            time: BattleInitTransition.instance is null ? seconds : DarkFadeSeconds);

        void Start()
        {
            startAction?.Invoke();

            // The button that skips the story can be seen long before the black has gone.
            cover = BlackTransition.Changing;
            cover?.photo.Hittable = false;
            StartShowPage(script, endAction, setting);
        }
    }

    /// <summary>Replaces a script that is still showing, and takes over what was waiting for it.</summary>
    private static void StartShowPage(DialogActionDatas datas, Action? end, Setting setting)
    {
        dialogAction = TakeAction() + end;
        dialogEnable = true;
        ShowPage<DialogPage>(datas, initCallBack: page => (page.stageID, page.stopBGM, page.isInBattle) = setting);
    }

    private static Action? TakeAction()
    {
        var action = dialogAction;
        DestoryPage<DialogPage>();
        dialogAction = null;
        dialogEnable = false;
        return action;
    }

    private readonly record struct Setting(int StageId, bool StopBGM, bool IsInBattle);
}
