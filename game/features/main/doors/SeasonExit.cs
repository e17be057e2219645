namespace Tideward.Features.Main;

/// <summary>The way out of an event's page, also when the event ends while it is open.</summary>
public static class SeasonExit
{
    private const int NotNowText = 10011124;

    /// <summary>Whether the event is over, or has not begun for the player. She is told, and led out of its page.</summary>
    /// <param name="hasBegun">Whether she has a record of it: a season begins for her once its door lets her in.</param>
    /// <param name="farewell">The season's own words for its end, in place of its dates.</param>
    public static bool IsOver(BaseUI view, ActivityType season, bool hasBegun = true, int? farewell = null)
    {
        var objection = "";
        if (EventOpening.GetActivityListData(season)?.ActivityOpen(out objection) == true && hasBegun)
            return false;
        view.Run(LeadOut(
            view, farewell is null && objection != "" ? objection : DataTools.GetLanguageString(farewell ?? NotNowText)));
        return true;
    }

    /// <summary>A page that is just opening must be there before it can close.</summary>
    private static IEnumerator<Wait> LeadOut(BaseUI view, string objection)
    {
        yield return Wait.Until(() => view.page is { IsIdle: true });
        UGUITools.ShowGeneralAlter(objection);
        OLUIPage.ClosePage(view.page);
    }
}
