namespace Tideward.Features.Lottery;

/// <summary>A gift, and the points that it takes.</summary>
public sealed class PointAwardCell : Component
{
    private const int TakenText = 10010566, TakeText = 10010597;

    /// <summary>The texts for the points that it takes: on it, and when it is touched too early.</summary>
    public int pointsText = 10011576, tooEarlyText = 10011576;

    [Part] private BackPackCell clone_Item = null!;
    [Part] private Label hintTxt = null!, awardName = null!;
    [Part] private Button btn_receive = null!, btn_Mask = null!;
    [Part("btn_Mask/Text")] private Label maskText = null!;
    [Part] private Node canGet = null!;

    /// <param name="gift">Which.</param>
    /// <param name="points">How many the player has.</param>
    /// <param name="receive">Told when she takes it.</param>
    public void Show(RevozudPointsData gift, int points, Action<RevozudPointsData> receive)
    {
        var isTaken = gift.IsTaken();
        var isReady = !isTaken && points >= gift.ActivityPoints;
        clone_Item.ShowDropItem(
            gift.StuffID, gift.StuffAmount, taken: isTaken,
            quality: Enum.TryParse<WidgetQualityType>(gift.WidgetQualityType, out var quality) ? quality : default);
        awardName.Text = DatasManager.TryGet1<ItemData>(gift.StuffID)?.Name ?? DatasManager.Get<WidgetData>(gift.StuffID)!.Name;
        hintTxt.Text = DataTools.GetLanguageString(pointsText, gift.ActivityPoints);
        canGet.Active = btn_receive.Node.Active = isReady;
        btn_Mask.Node.Active = !isReady;
        maskText.TextId = isTaken ? TakenText : TakeText;
        btn_receive.OnClick = _ => receive(gift);
        btn_Mask.OnClick = _ =>
        {
            if (!isTaken)
                UGUITools.Tell(tooEarlyText, gift.ActivityPoints);
        };
    }
}
