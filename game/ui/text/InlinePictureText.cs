namespace Tideward.UI;

/// <summary>
/// A label with mark-up of its own, which it rewrites into the toolkit's, and with pictures between its letters.
/// </summary>
public abstract class InlinePictureText : Label
{
    protected static readonly List<Rect> Rects = [];

    private readonly List<(Image Image, int Index)> pictures = [];
    private int used;

    /// <summary>The text with this label's mark-up; <see cref="Label.Text"/> is what it was rewritten into.</summary>
    public string text
    {
        get;
        set
        {
            field = value;
            used = 0;
            Text = Rewrite(value);
            for (var i = 0; i < pictures.Count; i++)
                pictures[i].Image.Node.Active = i < used;
        }
    } = "";

    /// <summary>Destroys the pictures left over from earlier texts, which are otherwise kept for later ones.</summary>
    public void ClearUnUsedInLineImage()
    {
        foreach (var (image, _) in pictures[used..])
            image.Node.Destroy();
        pictures.RemoveRange(used, pictures.Count - used);
    }

    protected abstract string Rewrite(string source);

    /// <summary>Shows a picture over the placeholder that stands at that index of the rewritten text.</summary>
    protected void AddPicture(int index, Sprite? sprite, Vector2 size)
    {
        if (used == pictures.Count)
            pictures.Add((new Node($"InlineImage{used + 1}", Node).Add(new Image { Hittable = false }), 0));
        var image = pictures[used].Image;
        image.Sprite = sprite;
        image.Enabled = sprite is not null;
        image.Box.Size = size;
        pictures[used++] = (image, index);
    }

    protected override void OnLateStep()
    {
        for (var i = 0; i < used; i++)
        {
            var (image, index) = pictures[i];
            Rects.Clear();
            GetRects(index, 1, Rects);
            image.Hidden = Hidden || Rects.Count == 0;
            if (Rects is [var place, ..])
                image.Box.At = place.Center - Box.Rect.Center;
        }
    }
}
