namespace Tideward.UI;

/// <summary>Shows one of a list of sprites on the image of its node.</summary>
public sealed class IconSwitcher : Component
{
    public Sprite[] sprites = [];

    [Part(".")] private Image image = null!;
    private int selectIndex;

    public int SelectIndex
    {
        get => selectIndex;
        set
        {
            selectIndex = value;
            image.Sprite = sprites[value];
        }
    }
}
