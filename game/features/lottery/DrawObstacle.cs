namespace Tideward.Features.Lottery;

/// <summary>What a grey button for draws says.</summary>
public static class DrawObstacle
{
    private const int TooFewText = 10011616, FewLeftText = 10073904, NoneLeftText = 10060356;

    /// <param name="left">How many prizes are left.</param>
    /// <param name="token">The item that pays for a draw.</param>
    /// <param name="draws">How many at least the button draws.</param>
    public static void Explain(int left, int token, int draws = 1)
    {
        if (left == 0)
            UGUITools.Tell(NoneLeftText);
        else if (left < draws)
            UGUITools.Tell(FewLeftText, left);
        else
            UGUITools.Tell(DataTools.GetLanguageString(TooFewText, DataTools.GetItemName(token)), refusal: InterfaceSound.Error);
    }
}
