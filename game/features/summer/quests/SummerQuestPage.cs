/*
 * Hosts the quest list as a page. StartLoad asks the server for the tasks, IsLoading stays true
 * until that request completes, and Active then has SummerActivityQuest draw what DataCenter
 * holds. StepBack and StepOn press the list's own buttons, so their rules live in one place.
 * CheckDot reads the shared data and needs no open page.
 */
namespace Tideward.Features.Summer;

/// <summary>The quests of the summer line.</summary>
public sealed class SummerQuestPage : OLUIPage
{
    private bool isloading;

    public SummerQuestPage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.Normal)
    {
        uiPath = "SummerActivityQuest";
        destoryOnDisable = true;
    }

    public SummerActivityQuest ui { get; private set; } = null!;

    /// <summary>Whether a reward is waiting.</summary>
    public static bool CheckDot() =>
        DataCenter.Data.protoBikiniTask.Values.Any(task => task.RewardState == RewardGetState.Completed);

    public override void Awake(Node view)
    {
        base.Awake(view);
        ui = view.Get<SummerActivityQuest>()!;
        // The back button closes whatever page this field holds, so it is set as soon as the view
        // exists.
        ui.page = this;
    }

    public override bool IsLoading() => isloading;

    public override void Active()
    {
        base.Active();
        ui.Show();
    }

    public override void StepBack() => ui.btn_back.Press();

    public override void StepOn() => ui.btn_allAward.Press();

    protected override void StartLoad()
    {
        isloading = true;
        ServerManager.GetBikiniTaskList().completeAction = _ => isloading = false;
    }
}
