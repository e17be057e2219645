using Tideward.Features.Pilots;
using Tideward.Features.Recruiting;

namespace Tideward.Features.Result;

/// <summary>The second result page: the rewards appear one by one, and each pilot among them is introduced.</summary>
public sealed class RewardReveal : Component
{
    private const int CellSound = 100210000;
    private const int CellsInARow = 5, MostRowsShown = 2;
    private const float RowHeight = 156, FrameHeight = 116;
    private const float CellSeconds = 0.1f;
    private const float BeforeLight = 0.5f, LightSeconds = 1, AfterPilot = 0.25f;

    /// <summary>By quality: N, R, SR, SSR, UR.</summary>
    public Color[] lights = [];

    [Part(".")] private Box box = null!;
    [Part] private ScrollView itemListPanel = null!;
    [Part("crew")] private Node crewPlace = null!;
    [Part] private Image[] crew = [];

    /// <param name="goldTag">Written on the gold when today's limit has cut it.</param>
    /// <param name="others">Who won it beside the one who speaks. They stand below a short list, and are glad.</param>
    public IEnumerator<Wait> Reveal(List<ProtoViewItem> rewards, string goldTag, IReadOnlyList<Sprite> others)
    {
        using var inputLock = OLUIRoot.LockInput();
        box.Height = FrameHeight + RowHeight * Math.Min((rewards.Count + CellsInARow - 1) / CellsInARow, MostRowsShown);
        crewPlace.Active = rewards.Count <= CellsInARow;
        foreach (var (place, picture) in crew.Index())
        {
            picture.Node.Active = place < others.Count;
            picture.Sprite = others.ElementAtOrDefault(place);
        }

        foreach (var reward in rewards)
        {
            Game.Play(CellSound);
            var cell = AddCell(reward, reward.Id == ItemIds.Gold ? goldTag : "");
            if (DataTools.IsGirlAward(reward))
                yield return Wait.For(ShowGirlAward(reward, cell));
            yield return Wait.Seconds(CellSeconds);
        }
    }

    private Node AddCell(ProtoViewItem reward, string tag)
    {
        var cell = Game.Load<Template>("ResultReward")!.Spawn(itemListPanel.Content.Node);
        cell.GetBelow<BackPackCell>()!.ShowDropItem(reward);
        var quality = reward.GetQuality();
        var shine = cell.Require<Image>("shine");
        shine.Color = lights[(int)quality];
        shine.Node.Active = quality > WidgetQualityType.N;
        cell.Require<Label>("name").Text = reward.GetName() ?? "";
        cell.Find("sub")!.Active = tag.Length > 0;
        cell.Require<Label>("sub/Text").Text = tag;
        return cell;
    }

    /// <summary>A pilot whom the player had already leaves only what she turned into.</summary>
    private static IEnumerator<Wait> ShowGirlAward(ProtoViewItem award, Node cell)
    {
        yield return Wait.Seconds(BeforeLight);
        var light = Game.Load<Template>("道具获得展开光")?.Spawn(cell);
        light?.SiblingIndex = 0;
        yield return Wait.Seconds(LightSeconds);
        yield return Wait.For(RecruitShowPage.Welcome(award));
        light?.Destroy();
        if (award.Num == 0)
            cell.Destroy();
        yield return Wait.Seconds(AfterPilot);
    }
}
