namespace Tideward.Features.Garage;

/// <summary>One storey of the house of a piece: a scaffold until its turn comes, then five windows that light up.</summary>
public sealed class HouseStorey : Component
{
    private const int NameText = 10070118;
    private const int Dark = 0, Next = 1, Lit = 2;

    private static readonly Color Ahead = Color.FromHex(0x55618A), Here = Palette.Coral, Done = Color.FromHex(0x2C9C84);

    [Part] private Node scaffold = null!;
    [Part] public Image body = null!;
    [Part] private Image flag = null!;
    [Part] private Label number = null!;
    [Part("windows")] public IconSwitcher[] windows = [];

    /// <param name="place">From 0 up.</param>
    /// <param name="paint">The colour of its walls.</param>
    public void Name(int place, Color paint)
    {
        number.Text = DataTools.GetLanguageString(NameText, DataTools.GetChinaeseNummber(place + 1));
        body.Color = paint;
    }

    /// <param name="state">Below 0 it is ahead, at 0 it is being built, above it is done.</param>
    /// <param name="lit">How many windows are lit.</param>
    /// <param name="next">How many would be with what is chosen.</param>
    public void Show(int state, int lit, int next)
    {
        scaffold.Active = state < 0;
        body.Node.Active = state >= 0;
        flag.Color = state < 0 ? Ahead : state == 0 ? Here : Done;
        foreach (var (index, window) in windows.Index())
            window.SelectIndex = state > 0 || index < lit ? Lit : index < next ? Next : Dark;
    }
}
