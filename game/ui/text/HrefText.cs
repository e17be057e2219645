using System.Text;
using System.Text.RegularExpressions;

namespace Tideward.UI;

/// <summary>A text with links, <c>&lt;a href=target&gt;words&lt;/a&gt;</c>, and small pictures, for chat and notices.</summary>
public sealed partial class HrefText : InlinePictureText, IClickHandler
{
    /// <summary>The tag that opens the colour of links.</summary>
    public string hrefTextColor = "<color=blue>";

    private readonly List<(string Target, int Start, int Length)> links = [];

    public HrefText() => Hittable = true;

    public event Action<string>? onHrefClick;
    public event Action<PointerEvent>? onOtherClick;

    /// <summary>In window pixels, the middle of the first link; null without one.</summary>
    public Vector2? LinkPlace
    {
        get
        {
            if (links is not [var (_, start, length), ..])
                return null;
            Rects.Clear();
            GetRects(start, length, Rects);
            return Rects is [var line, ..] ? Box.LocalToScreen(line.Center) : null;
        }
    }

    /// <summary>What a text is displayed as, for measuring it before it is shown.</summary>
    public string GetOutputText(string source) => WithColouredLinks(source, []);

    public void OnPointerClick(PointerEvent pointer)
    {
        var point = Box.ScreenToLocal(pointer.Position);
        foreach (var (target, start, length) in links)
        {
            Rects.Clear();
            GetRects(start, length, Rects);
            if (Rects.Exists(line => line.Contains(point)))
            {
                onHrefClick?.Invoke(target);
                return;
            }
        }

        onOtherClick?.Invoke(pointer);
    }

    protected override string Rewrite(string source)
    {
        links.Clear();
        var output = WithColouredLinks(source, links);
        foreach (Match tag in Picture().Matches(output))
        {
            var sprite = Game.Load<Sprite>(tag.Groups[1].Value);
            AddPicture(tag.Index, sprite, sprite?.Size ?? Vector2.Zero);
        }

        return output;
    }

    [GeneratedRegex(@"<a href=([^>\n\s]+)>(.*?)(</a>)", RegexOptions.Singleline)]
    private static partial Regex Link();

    [GeneratedRegex(@"<quad name=(.+?) size=(\d*\.?\d+%?) width=(\d*\.?\d+%?) />", RegexOptions.Singleline)]
    private static partial Regex Picture();

    private string WithColouredLinks(string source, List<(string, int, int)> found)
    {
        var output = new StringBuilder();
        var copied = 0;
        foreach (Match link in Link().Matches(source))
        {
            output.Append(source, copied, link.Index - copied).Append(hrefTextColor);
            found.Add((link.Groups[1].Value, output.Length, link.Groups[2].Length));
            output.Append(link.Groups[2].Value).Append("</color>");
            copied = link.Index + link.Length;
        }

        return output.Append(source, copied, source.Length - copied).ToString();
    }
}

/// <summary>Colours the links of the text beside it and opens them in the browser, which takes web addresses only.</summary>
public sealed class HrefManage : Component
{
    public Color color = Color.Blue;
    public bool UrlDisable;

    [Part(".")] private HrefText textPic = null!;

    public void UpdataColor()
    {
        textPic.hrefTextColor = $"<color={color}>";
        textPic.text = textPic.text;
    }

    protected override void OnEnable()
    {
        textPic.onHrefClick += OnHrefClick;
        UpdataColor();
    }

    protected override void OnDisable() => textPic.onHrefClick -= OnHrefClick;

    private void OnHrefClick(string hrefName)
    {
        // The address may have been written in quotes.
        if (!UrlDisable && Browser.Open(hrefName.Replace("\"", "")))
            Log.Info($"点击了 {hrefName}");
    }
}
