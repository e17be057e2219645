namespace Tideward.UI;

/// <summary>
/// Says for what a page is opened, such as a hangar for the team of one battle. It stays for the whole visit. Any other data only
/// says where the page begins, and counts once.
/// </summary>
public interface IPurpose
{
    /// <summary>The player does something for another page here, and no lesson may lead her astray.</summary>
    bool IsErrand => false;
}

/// <summary>One page on the way by which the player has come, and how she left it when the next one covered it.</summary>
public sealed class Visit(Type page)
{
    /// <summary>The class; the page itself may have been destroyed since.</summary>
    public Type Page => page;

    /// <summary>No way leads back here.</summary>
    public bool IsPassing { get; internal set; }

    public IPurpose? Purpose { get; internal set; }

    internal ViewNotes? Notes { get; set; }

    /// <summary>The windows that come back with the page.</summary>
    internal List<(OLUIPage Window, object? Data, ViewNotes Notes)> Windows { get; } = [];
}
