namespace Tideward.UI;

// What pages do to each other: the back stack, closing, and the operations on all of them.
public abstract partial class OLUIPage
{
    /// <summary>Bottom first.</summary>
    private static readonly List<OLUIPage> BackStack = [];

    private bool NeedsBack => type == UIType.Normal && (CoversOthers || mode == UIMode.NeedBack);

    public static OLUIPage? GetTopPage() => BackStack is [.., var top] ? top : null;

    /// <summary>The page that the back key acts on: the front-most pop-up, else the front-most page that is not fixed.</summary>
    public static OLUIPage? GetLastPage()
    {
        var open = Registered.FindAll(page => page.IsOnScreen).OrderBy(page => page.gameObject!.SiblingIndex).ToList();
        var popUps = open.FindAll(page => page.type == UIType.PopUp);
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

    /// <summary>The top of the back stack closes by showing the page below it on the way, which then hides it.</summary>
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
        else if (page.returnToMainPage)
        {
            ShowPage(HomePage);
        }
        else
        {
            GoBack();
        }
    }

    public static void DestoryPage(OLUIPage? page) => page?.Destory();

    public static void DestoryPage<T>()
        where T : OLUIPage => DestoryPage(FindRegistered(typeof(T)));

    public static void HideAllPage(UIType nohideType) =>
        Registered.FindAll(page => (page.type & nohideType) == 0).ForEach(page => page.Hide());

    public static void DestroyAllClosedPage() =>
        Registered.FindAll(page => page.gameObject is { Active: false }).ForEach(DestoryPage);

    /// <summary>For a battle or a scene, out of which the player comes back to them.</summary>
    public static void DestroyAllPage()
    {
        NoteHere();
        Array.ForEach([.. Registered], DestoryPage);
        ForgetPages();
    }

    /// <summary>Forgets every page without destroying it, for a logout, where the views go with their scene.</summary>
    public static void ClearAllPage()
    {
        ForgetPages();
        ChangedAt = struckAt = rowBeganAt = float.NegativeInfinity;
        Visits.Clear();
        StartsAtHome = false;
        waitForAnim = 0;
        skipWaitForAnim = false;
    }

    public static void ClearNodes()
    {
        BackStack.Clear();
        Visits.Clear();
    }

    public static void RemovePageNodes(string name)
    {
        if (BackStack.Find(page => page.name == name) is { } page)
            RemoveFromCurrentPageNodes(page);
    }

    public static void RemoveFromCurrentPageNodes(OLUIPage page)
    {
        if (!BackStack.Remove(page))
            return;
        waitLoadPageNames.Remove(page.GetType());
        Visits.RemoveAll(visit => visit.Page == page.GetType());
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

        // One that was destroyed when another covered it has been built anew. It would keep its view.
        BackStack.RemoveAll(page => page == this || (page.GetType() == GetType() && !Registered.Contains(page)));
        BackStack.Add(this);
        if (CoversOthers)
            PutWindowsAway();
        if (mode == UIMode.HideOther)
            Array.ForEach(PagesBelowTop(), page => page.HideAndPlayAnim(inHideOldPage: true));
    }
}
