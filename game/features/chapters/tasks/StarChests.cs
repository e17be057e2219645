/*
 * Sets an area's chests along the star bar, colours those that are earned and tells on a tap what
 * they hold. Colour and tap both use the star count given to Show, so a new count needs another
 * call.
 */
namespace Tideward.Features.Chapters;

/// <summary>
/// The chests along an area's bar of stars. Each lights up when its stars are there; a tap tells what it holds.
/// </summary>
public sealed class StarChests : Component
{
    private const int PromiseText = 10012901;
    private const int SentText = 10012902;

    private static readonly Color Closed = Palette.TextSoft, Earned = Palette.Buoy;

    [Part(".")] private Box bar = null!;
    [Part(".")] private Button[] chests = null!;

    public void Show(int areaId, int stars, int total)
    {
        var rewards = StarChest.Of(areaId);
        foreach (var (place, chest) in chests.Index())
        {
            // Spare chests are hidden; rewards beyond the last chest have no place.
            chest.Node.Active = place < rewards.Length;
            if (place >= rewards.Length)
                continue;
            var reward = rewards[place];
            // Centres the chest on its share of the bar: 10 of 30 stars on a bar of 300 with a
            // chest of 40 gives 100 - 20 = 80. Math.Max prevents a division by zero.
            chest.Box.At = new Vector2(bar.Size.X * reward.Stars / Math.Max(total, 1) - chest.Box.Size.X / 2, 0);
            chest.Node.Get<Image>()!.Color = stars >= reward.Stars ? Earned : Closed;
            chest.OnClick = _ => Describe(reward, isEarned: stars >= reward.Stars);
        }
    }

    private static void Describe(StarChest reward, bool isEarned)
    {
        var goods = Goods.In(reward.Letter.Items).Select(each => $"{DatasManager.Get<ItemData>(each.Id)?.Name} × {each.Count}");
        var words = DataTools.GetLanguageString(isEarned ? SentText : PromiseText);
        UGUITools.ShowFloatWords(string.Format(words, reward.Stars, string.Join("、", goods)));
    }
}
