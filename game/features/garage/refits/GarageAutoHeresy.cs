namespace Tideward.Features.Garage;

/// <summary>
/// Refits one attribute over and over, until a result is better than what the piece has, or as good as it can be. It continues
/// when its page is closed, and accepts nothing: results wait for the player.
/// </summary>
public sealed class GarageAutoHeresy
{
    private const int AtBestText = 10021003;
    private const float PauseSeconds = 0.5f;

    private bool stops;

    public bool IsRunning { get; private set; }

    /// <summary>The result for which it has stopped: the piece, the place of the attribute, and that of the result.</summary>
    public (string Piece, int Attribute, int Result)? Found { get; private set; }

    /// <param name="widgetID">The piece.</param>
    /// <param name="refindAttributeIndex">The place of the attribute on it.</param>
    /// <param name="successCallBack">After each roll.</param>
    public void Start(string widgetID, int refindAttributeIndex, Action? successCallBack)
    {
        if (IsRunning)
            return;
        (IsRunning, stops, Found) = (true, false, null);
        Game.instance.Run(Repeat(widgetID, refindAttributeIndex, successCallBack));
    }

    /// <summary>
    /// The best of the results that wait for an attribute, if it is worth more than what the piece has: one that cannot be better comes
    /// before one that is only higher. Null if none is good.
    /// </summary>
    public static ProtoAttribute? GoodResult(ProtoWidget piece, int index)
    {
        var now = piece.DeputyAttributes[index];
        return piece.RefineAttributes.GetValueOrDefault(index)?.Where(result => IsHigher(result) || (IsAtBest(result) && !IsSame(result)))
            .MaxBy(result => (IsAtBest(result), IsHigher(result), result.AttributeValue));

        bool IsHigher(ProtoAttribute result) =>
            result.AttributeName == now.AttributeName && result.AttributeValue > now.AttributeValue;

        bool IsSame(ProtoAttribute result) =>
            result.AttributeName == now.AttributeName && result.AttributeValue == now.AttributeValue;
    }

    /// <summary>After the roll that is under way. Holding S does the same.</summary>
    public void Stop() => stops = true;

    private static bool IsAtBest(ProtoAttribute attribute) => attribute.AttributeValue >= attribute.Max;

    private IEnumerator<Wait> Repeat(string widgetID, int index, Action? rolled)
    {
        try
        {
            var cost = GoodsCost.Of("RefineExpend");
            if (IsAtBest(DataCenter.Data.Widgets[widgetID].DeputyAttributes[index]))
            {
                UGUITools.Tell(AtBestText);
                yield break;
            }

            // It may go on into a fight, and ends there without a question about the shop.
            while (Game.battle is null ? cost.IsHeldOrTell() : cost.IsHeld)
            {
                var rolling = ServerManager.WidgetRefine(widgetID, index);
                yield return rolling;
                if (!rolling.IsSuccess())
                    yield break;
                rolled?.Invoke();
                if (CheckGood(widgetID, index) || stops || Input.IsHeld(Key.S))
                    yield break;
                yield return Wait.Seconds(PauseSeconds);
            }
        }
        finally
        {
            IsRunning = false;
        }
    }

    private bool CheckGood(string widgetID, int index)
    {
        var piece = DataCenter.Data.Widgets[widgetID];
        Found = GoodResult(piece, index) is { } best ? (widgetID, index, piece.RefineAttributes[index].IndexOf(best)) : null;
        return Found is not null;
    }
}
