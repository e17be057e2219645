namespace Tideward.Features.Items;

/// <summary>More room for pieces, for an item that buys it.</summary>
public static class StoresRoom
{
    private const int QuestionText = 10014013;

    public static bool CanGrow => DataTools.GetBackPackMaxVolume() < DataTools.GetSystemId("WidgetBagMaxOpenContent");

    /// <summary>So many more pieces have room each time.</summary>
    public static int Step => DataTools.GetSystemId("WidgetBagOpenContent");

    /// <summary>Names the price, or what is lacking for it.</summary>
    /// <param name="buy">After her yes.</param>
    public static void Offer(Action buy)
    {
        var price = Goods.In(DataTools.GetSystemDatas<int>("WidgetBagBuyPrice")).Single();
        if (price.IsHeldOrTell())
            UGUITools.Ask(DataTools.GetLanguageString(QuestionText, price.Name, price.Count, Step), buy);
    }

    /// <param name="button">From where the new room comes.</param>
    /// <param name="grown">Run when it is there.</param>
    public static void OfferMore(Box button, Action grown) => Offer(() => Game.instance.Run(Grow(button, grown)));

    private static IEnumerator<Wait> Grow(Box button, Action grown)
    {
        var request = ServerManager.WidgetBagExpand();
        yield return request;
        if (request.IsSuccess() && !button.Node.IsGone)
            AwardBulletEffect.Create(button, button.Node.Parent!.Get<Box>()!, grown, lockInput: true);
    }
}
