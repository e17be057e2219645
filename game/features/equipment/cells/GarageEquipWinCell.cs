namespace Tideward.Features.Equipment;

/// <summary>
/// A piece in a list or a slot: its face, and whether it suits the pilot, is better than hers, has just come, or is worn by
/// somebody.
/// </summary>
public sealed class GarageEquipWinCell : Component
{
    private const float PopSeconds = 0.1f, PopScale = 1.1f;

    /// <summary>Switched off where it is clear whose piece this is.</summary>
    public bool showsWearer = true;

    [Part(".")] public Button button = null!;

    [Part(".")] private ItemFrame frame = null!;
    [Part(".")] private PieceFace face = null!;
    [Part] private Node suits = null!, expert = null!, new_img = null!, dark = null!, removal = null!;
    [Part("expert/Mark")] private Node arrow = null!;
    [Part("expert/more")] private Label more = null!;
    [Part] private Image ownerIcon = null!;

    /// <summary>Null, or without an id on the cell that takes the piece out of its slot.</summary>
    public ProtoWidget? pw { get; private set; }

    /// <param name="piece">One without an id stands for an empty slot.</param>
    /// <param name="recommended">The class in which the pilot is at home.</param>
    /// <param name="gain">By how much it would make the pilot's mecha stronger.</param>
    /// <param name="isBest">No other piece gives more, so the gain is written out.</param>
    /// <param name="changeAnim">The cell jumps when the piece is another one.</param>
    public void Refresh(
        ProtoWidget piece, EquipSubType recommended = EquipSubType.None, int gain = 0, bool isBest = false, bool changeAnim = false)
    {
        if (changeAnim && piece != pw)
            Pop();
        pw = piece;
        removal.Active = piece.Id.Length == 0;
        if (removal.Active || DatasManager.Get<WidgetData>(piece.WidgetConfigId) is not { } row)
        {
            ShowNothing();
            return;
        }

        face.Show(piece, row);
        suits.Active = recommended != EquipSubType.None && row.EquipSubType == recommended;
        new_img.Active = LocalUserStorage.ContainsNewProtoWidget(piece);
        expert.Active = gain > 0;

        // Side by side they would hide how good the piece is.
        more.Text = isBest && gain > 0 ? $"+{gain}" : "";
        arrow.Active = more.Text == "";
        ShowWearer(showsWearer ? DataTools.GetWidgetOwener(piece) : null);
    }

    /// <summary>The player has looked at it.</summary>
    public void ClearNewFlag() => new_img.Active = false;

    /// <summary>The frame of an empty slot.</summary>
    public void Clear()
    {
        pw = null;
        removal.Active = false;
        ShowNothing();
    }

    private void ShowNothing()
    {
        frame.Grade = null;
        frame.Icon = null;
        frame.Amount = "";
        face.Clear();
        suits.Active = expert.Active = false;
        ClearNewFlag();
        ShowWearer(null);
    }

    private void ShowWearer(ProtoGirl? wearer)
    {
        var picture = wearer is null ? null : DataTools.GetGirlSkinDataByGrilId(wearer.Id)?.StageHeadIcon;
        ownerIcon.Node.Parent!.Active = dark.Active = picture is not null;
        if (picture is not null)
            ownerIcon.Sprite = Game.Load<Sprite>(picture);
    }

    private void Pop()
    {
        Tweens.StopAll(Node);
        Tween.To(PopScale, 1, 2 * PopSeconds, scale => Node.LocalScale = new Vector3(scale)).On(Node).InRealTime();
    }
}
