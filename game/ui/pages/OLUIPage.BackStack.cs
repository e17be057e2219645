namespace Tideward.UI;

// What pages do to each other: the back stack, closing, and the operations on all of them.
public abstract partial class OLUIPage
{
    /// <summary>Bottom first.</summary>
    private static readonly List<OLUIPage> BackStack = [];

    private bool NeedsBack => type == UIType.Normal && (CoversOthers || mode == UIMode.NeedBack);

    public static OLUIPage? GetTopPage() => BackStack is [.., var top] ? top : null;

    /// <summary>The page that the back key acts on: the front-most pop-up, else the newest open page that is not fixed.</summary>
    public static OLUIPage? GetLastPage()
    {
        var open = Registered.FindAll(page => page.IsOnScreen);
        var popUps = open.Where(page => page.type == UIType.PopUp).OrderBy(page => page.gameObject!.SiblingIndex).ToList();
        return popUps.FindLast(page => !page.YieldsBackKey)
            ?? popUps.FirstOrDefault()
            ?? open.FindLast(page => page.type != UIType.Fixed);
    }

    /// <summary>Whether the top page, or without <paramref name="includeOwn"/> the one below it, has that name.</summary>
    public static bool CheckHasLastPageNodes(string name, bool includeOwn) =>
        BackStack.ElementAtOrDefault(BackStack.Count - (includeOwn ? 1 : 2))?.name == name;

    public static void ClosePage<T>()
        where T : OLUIPage
    {
        if (FindRegistered(typeof(T)) is { } page)
            ClosePage(page);
        else
            Log.Error($"{typeof(T).Name}havnt show yet!");
    }

    /// <summary>The top of the back stack closes by showing the page it came from, which then hides it.</summary>
    public static void ClosePage(OLUIPage? page)
    {
        if (page is null)
            return;
        if (!page.isActive())
        {
            RemoveFromCurrentPageNodes(page);
        }
        else if (!page.NeedsBack || page != GetTopPage())
        {
            RemoveFromCurrentPageNodes(page);
            page.Hide();
        }
        else if (page.returnToMainPage || page.goesHome)
        {
            ShowPage(HomePage);
        }
        else if (page.prevPage is { } previous && !waitLoadPageNames.Contains(previous))
        {
            var how = new Showing(null, UIPageAnimType.Fade, OnlyEnable: page.mode == UIMode.DisableOther, IsReturn: true);
            // A page that was destroyed when another covered it still knows the way back from there.
            var target = FindRegistered(previous) ?? BackStack.Find(page => page.GetType() == previous) ?? Construct(previous);
            target.Open(how.OnlyEnable ? target.data : null, how);
        }
    }

    public static void DestoryPage(OLUIPage? page) => page?.Destory();

    public static void DestoryPage<T>()
        where T : OLUIPage => DestoryPage(FindRegistered(typeof(T)));

    public static void HideAllPage(UIType nohideType) =>
        Registered.FindAll(page => (page.type & nohideType) == 0).ForEach(page => page.Hide());

    public static void DestroyAllClosedPage() =>
        Registered.FindAll(page => page.gameObject is { Active: false }).ForEach(DestoryPage);

    public static void DestroyAllPage()
    {
        Array.ForEach([.. Registered], DestoryPage);
        ForgetPages();
    }

    /// <summary>Forgets every page without destroying it, for a logout, where the views go with their scene.</summary>
    public static void ClearAllPage()
    {
        ForgetPages();
        ChangedAt = float.NegativeInfinity;
        waitForAnim = 0;
        skipWaitForAnim = false;
    }

    public static void ClearNodes() => BackStack.Clear();

    public static void RemovePageNodes(string name) => BackStack.Remove(BackStack.Find(page => page.name == name)!);

    public static void RemoveFromCurrentPageNodes(OLUIPage page)
    {
        if (BackStack.Remove(page))
            waitLoadPageNames.Remove(page.GetType());
    }

    /// <summary>Takes the pages below the top off the screen, in the way its mode asks.</summary>
    public static void DisableHidingNodes()
    {
        var mode = GetTopPage()?.mode;
        foreach (var page in PagesBelowTop())
        {
            if (mode == UIMode.DisableOther && page.isActive())
                page.gameObject?.Active = false;
            else if (mode == UIMode.HideOther && page.isHiding)
                page.Disable();
        }
    }

    private static OLUIPage[] PagesBelowTop() => [.. BackStack.SkipLast(1).Reverse()];

    private static void ForgetPages()
    {
        Registered.Clear();
        BackStack.Clear();
        waitLoadPageNames.Clear();
    }

    private void PopNode()
    {
        if (!NeedsBack)
            return;
        BackStack.Remove(this);
        BackStack.Add(this);
        if (mode == UIMode.HideOther)
            Array.ForEach(PagesBelowTop(), page => page.HideAndPlayAnim(inHideOldPage: true));
    }
}
