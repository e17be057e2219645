namespace Tideward.UI;

// The way by which the player has come, on which she goes back; and the windows that belong to its pages.
public abstract partial class OLUIPage
{
    private static readonly List<Visit> Visits = [];

    /// <summary>The way as it was before this page opened, in case it can't.</summary>
    private Visit[] wayBefore = [];

    /// <summary>The visit during which this window was opened.</summary>
    private Visit? opener;

    private ViewNotes? notes;

    /// <summary>One visit for each page that she would go back through, home first. The last is that of the page on top.</summary>
    public static IReadOnlyList<Visit> Way => Visits;

    /// <summary>The next page begins a new way from home, since the player has taken a door of the rail.</summary>
    public static bool StartsAtHome { get; set; }

    /// <summary>The class of the page that closing leads to; of a window, the page that it lies on.</summary>
    public Type? prevPage => !NeedsBack ? Owner
        : Visits.FindLastIndex(visit => visit.Page == GetType()) is > 0 and var place ? Visits[place - 1].Page
        : null;

    /// <summary>
    /// The class of the page to which this window belongs: the one on top when it was opened. They are left together.
    /// </summary>
    public Type? Owner => opener?.Page;

    /// <summary>The player was here before, and finds the page as she left it. Else it begins anew.</summary>
    public bool IsComingBack { get; private set; }

    /// <summary>The player only passes through, so that no way leads back here.</summary>
    protected virtual bool IsPassing => false;

    /// <summary>
    /// The page that has the door to this one, if it isn't home. The player goes back to it when a battle has brought her here.
    /// </summary>
    protected virtual Type? Behind => null;

    /// <summary>This window tells her something, whatever page she is on.</summary>
    protected virtual bool IsMessage => false;

    /// <summary>
    /// What is under way here belongs to the day on which it began: a battle, say, or a draw. The turn of the day leaves the page
    /// alone.
    /// </summary>
    public virtual bool KeepsItsDay => IsPassing;

    /// <summary>This window is put away while its page is covered, and comes back with it. Others close.</summary>
    protected virtual bool StaysWithOwner => false;

    /// <summary>
    /// Counts the last pages of the way that belong to something that is over, such as a season, and tells the player so. They are
    /// left together.
    /// </summary>
    public static Func<int>? CountEnded { get; set; }

    /// <summary>
    /// What this visit is for. A page that only finds it out as it opens sets it then, and reads it when the player comes back.
    /// </summary>
    public IPurpose? OwnPurpose
    {
        get => OwnVisit?.Purpose;
        protected set => OwnVisit?.Purpose = value;
    }

    private static Visit? Here => Visits is [.., var last] ? last : null;

    /// <summary>Lessons ask for it many times a second, so it allocates nothing.</summary>
    private Visit? OwnVisit
    {
        get
        {
            for (var index = Visits.Count - 1; index >= 0; index--)
            {
                if (Visits[index].Page == GetType())
                    return Visits[index];
            }

            return null;
        }
    }

    /// <summary>Leaves the last pages of the way together, and shows the one below them; home if there is none.</summary>
    public static void GoBack(int pages = 1, Action? callback = null)
    {
        if (Visits.Count <= pages)
        {
            if (ServerManager.IsPlaying && Here?.Page.Name != HomePage)
                ShowPage(HomePage, callback);
            return;
        }

        var below = Visits[^(pages + 1)].Page;
        if (waitLoadPageNames.Contains(below))
            return;
        var onlyEnable = pages == 1 && GetTopPage()?.mode == UIMode.DisableOther;
        var target = PageOf(below);
        target.Open(onlyEnable ? target.data : null, new Showing(callback, UIPageAnimType.Fade, onlyEnable, Leaving: pages));
    }

    /// <summary>Leads the player out of what is over. False if she may stay where she is.</summary>
    public static bool LeaveEnded(Action? callback = null)
    {
        if (GetTopPage()?.KeepsItsDay != false || CountEnded?.Invoke() is not (> 0 and var pages))
            return false;
        GoBack(pages, callback);
        return true;
    }

    /// <summary>The page on top reads anew, without a transition, as if the player had just come back to it with its windows.</summary>
    public static void ReadAgain()
    {
        if (GetTopPage() is not { isActived: true } top || top.GetType() != Here?.Page || waitLoadPageNames.Count > 0 || LeaveEnded())
            return;
        NoteHere();
        Here.Windows.AddRange(Registered.FindAll(page => page.opener == Here && page.IsOnScreen)
            .OrderBy(window => window.gameObject!.SiblingIndex)
            .Select(window => (window, window.data, new ViewNotes(window.gameObject!))));
        top.Open(null, new Showing(null, UIPageAnimType.None, Leaving: 0));
    }

    /// <summary>
    /// The page of a visit. One that was destroyed when another covered it may still be adjusted as its opener wanted.
    /// </summary>
    public static OLUIPage PageOf(Type visited) =>
        FindRegistered(visited) ?? BackStack.Find(page => page.GetType() == visited) ?? Construct(visited);

    /// <summary>What the player did here is over, so that no way leads back.</summary>
    protected void EndVisit() => OwnVisit?.IsPassing = true;

    /// <summary>The page on top is about to be covered or destroyed.</summary>
    private static void NoteHere()
    {
        if (Here is { } here && FindRegistered(here.Page) is { IsOnScreen: true } page)
            here.Notes = new ViewNotes(page.gameObject!);
    }

    /// <summary>Windows of a page that is covered or left go with it, each in its own way.</summary>
    private static void PutWindowsAway()
    {
        foreach (var window in Registered.FindAll(page => page.opener is { } owner && owner != Here && page.IsOnScreen))
        {
            if (window.StaysWithOwner)
                window.opener!.Windows.Add((window, window.data, new ViewNotes(window.gameObject!)));
            window.Hide();
        }
    }

    /// <summary>Where on the way this page is from now on, and with what it is shown there.</summary>
    private void Arrive(object? pageData, Showing how)
    {
        (data, notes, IsComingBack) = (pageData, how.Notes, how.Leaving is not null);
        if (!NeedsBack)
        {
            opener = type == UIType.Fixed || IsMessage ? null : Here;
            return;
        }

        wayBefore = [.. Visits];
        if (how.Leaving is { } left)
            Visits.RemoveRange(Visits.Count - left, left);
        else
            IsComingBack = StepOnto(pageData);
        if (IsComingBack)
            (data, notes, Here!.Notes) = (pageData ?? Here.Purpose, Here.Notes, null);
        else
            Here!.Purpose = pageData as IPurpose;
    }

    /// <summary>True if she was here before and comes back, as from a battle.</summary>
    private bool StepOnto(object? pageData)
    {
        NoteHere();
        if (name == HomePage)
            Visits.Clear();
        while (Visits is [.., { IsPassing: true }])
            Visits.RemoveAt(Visits.Count - 1);
        if (StartsAtHome && Visits.Count > 1)
            Visits.RemoveRange(1, Visits.Count - 1);
        StartsAtHome = false;
        if (Visits.Count == 0 && name != HomePage && ServerManager.IsPlaying)
            Visits.Add(new Visit(TypeCatalog.Find(HomePage, typeof(OLUIPage))!));

        // Two pages that open each other would trap a player who goes back.
        if (pageData is not IPurpose && Visits.FindIndex(visit => visit.Page == GetType()) is >= 0 and var known)
        {
            if (known == Visits.Count - 1 && !IsOnScreen)
                return true;
            Visits.RemoveRange(known, Visits.Count - known);
        }

        if (Behind is { } door && Here is { } below && below.Page != door && FindRegistered(below.Page) is null)
            Visits.Add(new Visit(door));
        Visits.Add(new Visit(GetType()) { IsPassing = IsPassing });
        return false;
    }

    private void BringWindowsBack()
    {
        if (Here is not { } here || here.Page != GetType())
            return;
        var windows = here.Windows.ToArray();
        here.Windows.Clear();

        // The page stands there at once: its own entrance would show again what makes room for a window.
        if (windows.Length > 0)
            ViewMotion.SkipShow(gameObject!);
        foreach (var (place, (window, pageData, left)) in windows.Index())
            window.Open(pageData, new Showing(() => Lay(windows[(place + 1)..]), UIPageAnimType.None, Leaving: 0, Notes: left));

        // One that waits for its server comes later than those that lay over it.
        static void Lay((OLUIPage Window, object?, ViewNotes)[] over)
        {
            foreach (var (above, _, _) in over)
                above.gameObject?.MoveToFront();
        }
    }
}
