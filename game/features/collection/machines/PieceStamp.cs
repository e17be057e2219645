/*
 * Draws one machine piece as a stamp, coloured by its type if it was collected and as a shadow
 * otherwise; `Show` also clears the selection mark, so `Chosen` has to be set after it.
 */
namespace Tideward.Features.Collection;

/// <summary>A piece's stamp: in colour once the player has had it, before that a shadow.</summary>
public sealed class PieceStamp : Component
{
    private static readonly Color Shadow = new(0.1f, 0.09f, 0.07f, 0.5f), Blank = Color.FromHex(0xCFC3A8);

    private static readonly Color[] Grounds =
        [Color.FromHex(0xFFD27A), Color.FromHex(0xC7A6F2), Color.FromHex(0x9AD0F0), Color.FromHex(0xF5B79C)];

    [Part(".")] public Button button = null!;

    [Part] private Image icon = null!, ground = null!;
    [Part] private Node select = null!;

    public bool Chosen
    {
        set => select.Active = value;
    }

    public void Show(int piece)
    {
        var row = DatasManager.Get<WidgetData>(piece)!;
        var collected = DataTools.JudgeCollect(piece);
        icon.Sprite = Game.Load<Sprite>(row.Icon);
        icon.Color = collected ? Color.White : Shadow;
        // The remainder keeps the index within the four colours: type 5 takes index 1.
        ground.Color = collected ? Grounds[(int)row.EquipType % Grounds.Length] : Blank;
        select.Active = false;
    }
}
