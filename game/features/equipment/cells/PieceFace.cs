namespace Tideward.Features.Equipment;

/// <summary>What the picture of a piece tells at a glance: quality, level, strengthening, storeys and lock.</summary>
public sealed class PieceFace : Component
{
    private const string TooHigh = nameof(Palette.ShortOnDark);

    [Part(".")] private ItemFrame frame = null!;
    [Part("Icon")] private TextFlow glow = null!;
    [Part] private Node halo = null!;
    [Part] private Label strength = null!;
    [Part] private Node locked = null!;
    [Part] private IconSwitcher storey = null!;

    public void Show(ProtoWidget piece, WidgetData row)
    {
        // A piece that was made for one pilot glows.
        Glow(DatasManager.TryGet1<SuitData>(row.SuitID)?.IsOfOnePilot == true);
        frame.Grade = piece.QualityType.ToString();
        frame.Icon = Game.Load<Sprite>(row.Icon);
        frame.Amount = LevelOf(piece);
        ShowMarks(piece);
    }

    /// <summary>Takes the marks off, for an item or an empty slot.</summary>
    public void Clear()
    {
        Glow(false);
        ShowMarks(new ProtoWidget());
    }

    public static string LevelOf(ProtoWidget piece)
    {
        var level = piece.Level < 1 ? "？" : $"Lv{piece.Level}";
        return piece.UseLevel > DataCenter.Data.User.Level ? Game.ToColor(level, TooHigh) : level;
    }

    private void Glow(bool glows) => halo.Active = glow.Enabled = glows;

    private void ShowMarks(ProtoWidget piece)
    {
        strength.Text = piece.StrengthLevel > 0 ? $"+{piece.StrengthLevel}" : "";
        locked.Active = piece.Locked;
        var stage = DataTools.GetHeresyBreakStage(piece);
        storey.Node.Active = stage > 0;
        if (stage == 0)
            return;
        storey.SelectIndex = piece.QualityUpTimes > 0 ? 1 : 0;
        storey.Node.Require<Label>("Number").SetNumber(stage);
    }
}
