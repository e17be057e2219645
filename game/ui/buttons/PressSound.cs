namespace Tideward.UI;

/// <summary>
/// The one sound of a press: its button's own or, in place of that, the tone for what keeps the player from it. Whatever comes by itself
/// refuses nobody, and is silent.
/// </summary>
public readonly ref struct PressSound
{
    /// <summary>Refuses nothing, or by the tone that fits the button.</summary>
    public const int None = 0, Fitting = -1;

    private static int depth;
    private static int? refusal;

    private readonly int own, refused;

    /// <param name="own">Heard at the end of the scope, unless the press has been refused.</param>
    /// <param name="price">Who can't have what costs something mostly lacks that.</param>
    public PressSound(int own, Payment price = Payment.None)
    {
        (this.own, refused) = (own, price == Payment.None ? InterfaceSound.Locked : InterfaceSound.Error);
        if (depth++ == 0)
            refusal = null;
    }

    public static bool IsRefused => refusal is not null;

    /// <summary>The first to refuse names the tone.</summary>
    public static void Refuse(int tone)
    {
        if (depth > 0 && tone != None)
            refusal ??= tone;
    }

    public void Dispose()
    {
        depth--;
        var tone = refusal switch { null => own, Fitting => refused, { } named => named };

        // A press may go on to another button, which has now sounded for both.
        if (IsRefused)
            refusal = None;
        InterfaceSound.Play(tone);
    }
}
