/*
 * Gives page tests a common ground: Quay and Dock write the calls they get into the static Diary,
 * and the tests compare its order. The constructor clears it, as it outlives a single test. Open
 * shows a page and waits through Settle, so its result is a page that has finished opening.
 */
namespace Tideward.Tests.UI;

/// <summary>A test of how pages behave, with some that only write down what they are asked.</summary>
public abstract class PageTest : GameTest
{
    /// <summary>What the pages below have been asked to do, in order.</summary>
    protected static readonly List<string> Diary = [];

    protected PageTest()
    {
        Diary.Clear();
        Assets.Add("pages.view", "TestView : Page");
    }

    /// <summary>
    /// The adjust callback runs before the page loads, so it can still change its mode, path or
    /// loading state.
    /// </summary>
    protected static T Open<T>(Action<T>? adjust = null)
        where T : OLUIPage, new()
    {
        OLUIPage.ShowPage(initCallBack: adjust);
        Settle();
        return OLUIPage.GetUIPage<T>()!;
    }

    /// <summary>A page with a button, which nobody has called.</summary>
    protected Node ShowButton()
    {
        Assets.Add("pages.view", "TestView : Page\n  Door : ButtonPlain at=0,100 size=200,40");
        OLUIPage.ShowPage<Quay>(callback: Listen);
        Until(() => Pointer.Enabled);
        return ScreenQuery.Find("Door").First().Node;
    }

    protected static void Listen() => ScreenQuery.Find("Door").First().Node.Get<Button>()!.OnClick = _ => Diary.Add("click");

    /// <summary>
    /// Also a check: after one second the input must be free and the transition over, so a leaked
    /// lock fails the test here.
    /// </summary>
    protected static void Settle()
    {
        Seconds(1);
        Assert.True(Pointer.Enabled);
        Assert.False(OLUIRoot.Create().hidingTransition.isRunning);
    }

    protected class Quay : OLUIPage
    {
        public Quay()
            : base(UIType.Normal, UIMode.HideOther, UICollider.None) => uiPath = "TestView";

        public bool Loading { get; set; }

        public string Tide { get; set; } = "low";

        public override object? Situation => Tide;

        /// <summary>
        /// Only notes the call and leaves out the base, so the order in the Diary is all that
        /// happens here.
        /// </summary>
        public override void Awake(Node view) => Diary.Add($"{name}.Awake");

        public override void Refresh() => Diary.Add($"{name}.Refresh");

        public override void StepBack() => ClosePage(this);

        public override void StepOn() => Diary.Add($"{name}.StepOn");

        public override bool IsLoading() => Loading;

        protected override void StartLoad() => Diary.Add($"{name}.StartLoad");
    }

    protected sealed class Dock : Quay;
}
