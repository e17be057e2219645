namespace Tideward.Features.Collaboration;

/// <summary>The last steps before a battle of the guest harbour.</summary>
internal static class VestaStart
{
    /// <summary>The pop-up that leads to the battle makes room for the choice of the team, and comes back when that is left.</summary>
    /// <param name="kind">Of the stage, which gives the page its colour and sign: 1 to 3.</param>
    public static void Prepare<TPopup>(StageData stage, int kind, Func<Squads, Sortie> sortie, object? popupData = null)
        where TPopup : OLUIPage, new()
    {
        var host = OLUIPage.GetTopPage();
        StageStart.MentionLunch(stage);
        StageStart.OfferRoom(() => StageStart.Prepare(new VestaReadiness(stage, kind, sortie, isOpen =>
        {
            OLUIPage.GetUIPage<VestaStagePage>()?.ui?.Frame(isOpen, popupData as VestaStageData);
            if (isOpen)
                OLUIPage.ClosePage(OLUIPage.GetUIPage(typeof(TPopup)));
            else if (!Battle.IsStarting && OLUIPage.GetTopPage() == host)
                OLUIPage.ShowPage<TPopup>(popupData);
        })));
    }
}
