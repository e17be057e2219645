/*
 * Presents one lunch as a button: assigning ItemId looks up the item and fills in its frame, icon,
 * name and experience. Refresh then counts how many the player holds and, at zero, shuts the
 * button and fades the picture, so ItemId has to be set first. ShowCount writes only the label,
 * which lets a caller display a number other than Count.
 */
namespace Tideward.Features.Pilots;

/// <summary>One of the lunches that can be fed, and how many there are.</summary>
public sealed class LunchCard : Component
{
    private static readonly Color None = Palette.ShortOnDark;

    [Part(".")] public Button button = null!;

    [Part(".")] private Image card = null!;
    [Part] private Label nameTxt = null!, expvalueTxt = null!, footcountTxt = null!;

    [Part("icon")] public Image Picture { get; private set; } = null!;

    public int ItemId
    {
        get;
        set
        {
            // Stored before the lookup, so ItemId changes even when the id has no row.
            field = value;
            if (DatasManager.Get<ItemData>(value) is not { } row)
                return;
            card.Sprite = Game.Load<Sprite>($"ui_frame_{row.ItemQualityType}");
            button.SelectedSprite = Game.Load<Sprite>($"ui_frame_{row.ItemQualityType}_selected");
            Picture.Sprite = Game.Load<Sprite>(row.Icon);
            nameTxt.Text = row.Name;
            Experience = row.UsedGetPara[0];
            expvalueTxt.Text = $"EXP {Experience}";
        }
    }

    public int Experience { get; private set; }

    public int Count { get; private set; }

    public void Refresh()
    {
        Count = DataTools.GetItemNum(ItemId);
        ShowCount(Count);
        button.Interactable = Count > 0;
        Picture.Alpha = Count > 0 ? 1 : 0.4f;
    }

    public void ShowCount(int count)
    {
        footcountTxt.Text = $"×{count}";
        footcountTxt.Color = count > 0 ? Color.White : None;
    }
}
