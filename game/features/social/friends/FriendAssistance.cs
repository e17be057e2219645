/*
 * Shows the team in the SupportTeam bay, its combined battle power and a line about the latest
 * loan. Show reads everything anew from DataCenter, so it has to be called again after the team or
 * the friends change. FriendPageUI calls it when the support tab opens, and uses IsAnybodyThere to
 * decide on that tab's mark.
 */
using Tideward.Features.Garage;

namespace Tideward.Features.Social;

/// <summary>The team that the player lends to her friends.</summary>
public sealed class FriendAssistance : Component
{
    private const int NobodyText = 10051101, WaitingText = 10051102, LentText = 10051103;

    [Part] private Node battleGroupParent = null!;
    [Part] private Button editButton = null!;
    [Part] private Label combatValueText = null!, loan = null!;

    /// <summary>Only then do friends take somebody along, and pay for it.</summary>
    public static bool IsAnybodyThere => Mecha.Exists(static each => each is not null);

    /// <summary>
    /// Builds a new list at each read. Without a support team it is empty; an id without a group
    /// stays as null, so that those behind it keep their places.
    /// </summary>
    private static List<ProtoWidgetGroup?> Mecha =>
    [
        .. (DataCenter.Data.BattleGroup.GetValueOrDefault(TeamBays.SupportTeam)?.WidgetGroups ?? [])
            .Select(static id => DataCenter.Data.WidgetGroup.GetValueOrDefault(id)),
    ];

    public void Show()
    {
        Node.Active = true;
        var mecha = Mecha;
        // Icons beyond the end of the team, or at an empty place, get pilot 0.
        foreach (var (place, small) in battleGroupParent.GetAllBelow<FriendSubIcon>().Index())
            small.Refresh(mecha.ElementAtOrDefault(place)?.GirlId ?? 0);
        combatValueText.SetNumber(mecha.Sum(each => each?.BattlePower ?? 0), "N0");
        loan.Text = LastLoan();
    }

    public void Hide() => Node.Active = false;

    /// <summary>
    /// The friend with the highest LoanTime is named, provided that time is above 0 and the
    /// friend's card is known. Otherwise the text depends on whether the team has anybody in it.
    /// </summary>
    private static string LastLoan() =>
        DataCenter.Data.protoFriends.Values.MaxBy(friend => friend.LoanTime) is { LoanTime: > 0 } last
            && DataCenter.Data.protoFriendInfos.GetValueOrDefault(last.Id) is { } friend
            ? DataTools.GetLanguageString(LentText, friend.Name, last.LoanFavours)
            : DataTools.GetLanguageString(IsAnybodyThere ? WaitingText : NobodyText);

    protected override void OnCreate() => editButton.OnClick = _ =>
        Doors.Open(ButtonOpenType.Mecha, () =>
            OLUIPage.ShowPage<GaragePage>(new GaragePage.InitData { state = GaragePage.Purpose.SupportTeam }));
}
