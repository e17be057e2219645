namespace Tideward.Features.Main;

/// <summary>
/// The way to a feature from the home page, the menu bar and the banners. A feature brings its own door: a class in its folder
/// that derives from this is found automatically.
/// </summary>
/// <param name="feature">Its row in <see cref="OpenFunctionData"/> is the gate, and every <see cref="DoorButton"/> of that
/// feature leads here.</param>
public abstract class Door(ButtonOpenType feature)
{
    public ButtonOpenType Feature => feature;

    /// <summary>Whether something is waiting behind it, which a red dot shows.</summary>
    public virtual bool IsLit => false;

    /// <summary>What <see cref="IsLit"/> reads, unless each login fetches it anyway. Home asks for it while the event runs.</summary>
    public virtual OperationCode[] News => [];

    /// <summary>The same for lists that are asked for by season: each step sends one request.</summary>
    public virtual IEnumerable<HttpManager.Operation> AskForNews() => [];

    /// <summary>Whether work is under way behind it, which a turning cog shows.</summary>
    public virtual bool IsRunning => false;

    /// <summary>The number in the dot; 0 for a plain one.</summary>
    public virtual int Count => 0;

    /// <summary>How many jobs are in hand, finished or not. The number stands beside the cog.</summary>
    public virtual int Jobs => 0;

    /// <summary>Whether it stays closed, with an explanation, while a pilot's mecha lacks a main piece.</summary>
    public virtual bool NeedsWholeMecha => false;

    /// <summary>The button of the menu bar, from 0, that is lit on this door's pages.</summary>
    public virtual int MenuBarIndex => MenuBar.NoButton;

    /// <summary>The name that a banner uses for this door.</summary>
    public virtual LinkPage Link => LinkPage.None;

    /// <summary>The event behind it. While that is over, no banner and no button leads here.</summary>
    public virtual ActivityType Event => ActivityType.None;

    /// <summary>Whether the player has a record of the event, as soon as its door has let her in.</summary>
    public virtual bool HasBegun => true;

    /// <summary>Whether its story goes on from year to year. Those of all others are told anew.</summary>
    public virtual bool RemembersStory => false;

    /// <summary>
    /// Where behind it more of an item or a piece comes from, for the windows that say so. Asked only while the door is open.
    /// </summary>
    public virtual IEnumerable<Source> SourcesOf(int item) => [];

    /// <summary>The steps of a new player's road that are taken by going through.</summary>
    public virtual FunnelStep[] Funnel => [];

    /// <summary>The page lies behind this door. An <see cref="IMenuBarPage"/> says whether the menu bar stays on it.</summary>
    public virtual bool LeadsTo(OLUIPage page) => false;

    /// <summary>Whether the event behind it runs and lets the player in. A door without one is always in season.</summary>
    public bool IsInSeason(out string objection)
    {
        objection = "";
        return Event == ActivityType.None || EventOpening.GetActivityListData(Event)?.ActivityOpen(out objection) == true;
    }

    /// <summary>Shows the page. The gate has been asked already.</summary>
    public abstract void Open();
}
