namespace Tideward.UI;

/// <summary>The square in which an item, a piece of equipment or a pilot is shown, in the colours of its quality.</summary>
public sealed class ItemFrame : Component
{
    [Part(".")] private Image frame = null!;
    [Part(".")] private Button button = null!;
    [Part] private Image shadow = null!;
    [Part] private Image icon = null!;
    [Part] private Label letter = null!;
    [Part] private Label amount = null!;

    /// <summary>From N to UR; null shows the frame of an empty slot.</summary>
    public string? Grade
    {
        set
        {
            frame.Sprite = Assets.Load<Sprite>($"ui_frame_{value ?? "empty"}");
            button.SelectedSprite = Assets.Load<Sprite>($"ui_frame_{value ?? "empty"}_selected");
            letter.Text = value ?? "";
        }
    }

    public Sprite? Icon
    {
        set
        {
            icon.Sprite = shadow.Sprite = value;
            icon.Hidden = shadow.Hidden = value is null;
        }
    }

    /// <summary>The text at the lower right: "×3", "+9".</summary>
    public string Amount
    {
        set => amount.Text = value;
    }

    /// <summary>Shows an item or a piece of equipment by its id, with a count unless that is 0.</summary>
    public void ShowGoods(int id, int count = 0)
    {
        Grade = (DatasManager.TryGet1<ItemData>(id)?.ItemQualityType ?? ItemQualityType.N).ToString();
        Icon = Game.Load<Sprite>(DatasManager.GetIcon(id) ?? "");
        Amount = count > 0 ? $"×{count}" : "";
    }
}
