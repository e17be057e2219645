namespace Tideward.Data;

/// <summary>
/// A pack of which the player chooses a part. Its item names four groups: what is in it anyway, and three of which she takes one
/// each. The shop writes down what was chosen, and the server reads it.
/// </summary>
public static class CustomPacks
{
    public const int Choices = 3;

    /// <param name="group">0 for the part that every pack contains.</param>
    public static List<Goods> Group(ShopData pack, int group) =>
        [.. DatasManager.Get<GetGropData>(DatasManager.Get<ItemData>(pack.ItemID)!.UsedGetPara[group])!.Entries];

    public static string Write(ShopData pack, IEnumerable<Goods> chosen) =>
        string.Join(';', Group(pack, 0).Concat(chosen).Select(Write));

    /// <summary>Null for anything but one of each group.</summary>
    public static List<Goods>? Read(ShopData pack, string contents)
    {
        var chosen = contents.Split(';').TakeLast(Choices).ToList();
        var goods = chosen.Select((entry, slot) => Group(pack, slot + 1).Find(each => Write(each) == entry)).ToList();
        return !goods.Contains(default) && Write(pack, goods) == contents ? [.. Group(pack, 0), .. goods] : null;
    }

    private static string Write(Goods goods) => $"{goods.Id},{goods.Count}";
}
