using static Tideward.Data.DataTools;

namespace Tideward.Map;

/// <summary>What a pilot says of the trick of a map, beside her face.</summary>
public sealed class MapClue : Component
{
    [Part("Head/face")] private Image face = null!;
    [Part] private Label Words = null!;

    /// <param name="otherwise">What stands there when nobody has anything to say.</param>
    public void Show(PrefabChecker map, string otherwise = "")
    {
        Words.Text = map.words > 0 ? GetLanguageString(map.words) : otherwise;
        face.Sprite = map.speaker;
        face.Node.Active = map.speaker is not null;
        Node.Active = Words.Text.Length > 0;
    }
}
