using Tideward.Features.Garage;
using static Tideward.Data.DataTools;

namespace Tideward.Features.Chapters;

/// <summary>
/// The last look before a battle: its enemies and rewards, and the team that will fight. Its opener says what starting does.
/// </summary>
public class ReadinessPage : OLUIPage<ReadinessUI>
{
    private const int TooWeakText = 10011564;
    private const int TooWeakTitle = 10010679;

    public const string doNotShowKey = "DoNotShowReadinessUI";

    /// <summary>The panel's width, in a layout <see cref="LayoutHeight"/> high.</summary>
    private const float PanelWidth = 670;
    private const float LayoutHeight = 720;

    /// <summary>Below this recommended power the player is never warned of being too weak.</summary>
    private const int WarningFrom = 5000;

    private InitData initData = null!;

    public ReadinessPage()
        : base(UIType.Normal, UIMode.DoNothing, UICollider.Normal) => uiPath = "Prefabs/UI/MapUI/Readiness";

    /// <summary>The player wants battles to begin without this page, until midnight.</summary>
    public static bool DoNotShowThis
    {
        get
        {
            if (Preferences.GetString(doNotShowKey) == Today)
                return true;
            Preferences.Remove(doNotShowKey);
            return false;
        }
        set
        {
            if (value)
                Preferences.Set(doNotShowKey, Today);
            else
                Preferences.Remove(doNotShowKey);
        }
    }

    /// <summary>The middle of what the panel leaves free at the left, where the page below frames the stage.</summary>
    public static float leftPixel => (LayoutWidth - PanelWidth) / 2;
    public static float leftRatio => leftPixel / LayoutWidth;

    private static float LayoutWidth => LayoutHeight * Screen.Width / Screen.Height;
    private static string Today => DataCenter.Data.ServerTime.ToLongDateString();

    public override void Awake(Node view)
    {
        base.Awake(view);
        ui.startButton.OnClick = _ => CheckAndStart();
        ui.returnButton.OnClick = _ => StepBack();
        ui.giveupButton.OnClick = _ => initData.giveUpAction?.Invoke();
        ui.placeTapped = ToHangar;
        ui.showMessageToggle.Changed += isOn => DoNotShowThis = isOn;
    }

    public override void Refresh()
    {
        initData = data as InitData ?? initData;
        initData.showAction?.Invoke();
        Init(initData);
    }

    public void Init(InitData shown)
    {
        if (DatasManager.Get<StageData>(shown.stageIndex == 0 ? UICommonData.stageId : shown.stageIndex) is not { } stage)
            return;
        if (shown.weeklyStageData is not null && stage.NeedNumTeam > 1)
            throw new NotImplementedException("the temporary teams of weekly relays");

        ui.Show(stage, shown);
    }

    public override void StepBack() => ClosePage(this);

    public override void StepOn() => ui.startButton.Press();

    public override void Hide()
    {
        initData.hideAction?.Invoke();
        base.Hide();
    }

    private void CheckAndStart()
    {
        if (initData.startAction is null || WidgetGroupTools.CheckEmptyWidget())
            return;
        if (initData.warmBattleNum && ui.RecommendedPower > Math.Max(WarningFrom, ui.TeamPower))
            WarnOfWeakness();
        else
            Start();
    }

    /// <summary>From the hangar she can only come back to the stage.</summary>
    private void ToHangar()
    {
        if (!DataTools.CheckButtonOpen(ButtonOpenType.Mecha))
        {
            DataTools.ShowButtonLockAlert(DataTools.GetButtonOpenTypeString(ButtonOpenType.Mecha));
            return;
        }

        ClosePage(this);
        GaragePage.SetInit(true);
        ShowPage<GaragePage>(new GaragePage.InitData { state = GaragePage.Purpose.StageMap });
    }

    private void WarnOfWeakness() => UGUITools.ShowGeneralAlter(
        GetLanguageString(TooWeakText), GetLanguageString(TooWeakTitle), cancel: "", okEvent: _ => Start());

    private void Start()
    {
        var once = initData.startAction;
        initData.startAction = null;
        once?.Invoke();
    }

    public sealed class InitData
    {
        /// <summary>The one team to show, in an encounter on a stage map; 0 lets the player choose.</summary>
        public int groupIndex;

        /// <summary>0 for the stage that the chapter page has chosen.</summary>
        public int stageIndex;

        public List<int> battleIndices = [];

        /// <summary>Who stands for each of them on a stage map.</summary>
        public List<Sprite?> enemySprites = [];

        /// <summary>How many of them are over, and no longer offered.</summary>
        public int battlesFought;

        public WeeklyStageData? weeklyStageData;

        /// <summary>Ask again when the team is weaker than recommended.</summary>
        public bool warmBattleNum = true;

        /// <summary>Runs at most once.</summary>
        public Action? startAction;

        public Action? showAction, hideAction;

        /// <summary>On a stage map, where giving up the battle is giving up the stage.</summary>
        public Action? giveUpAction;
    }
}
