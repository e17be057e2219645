namespace Tideward.Battles.Hud;

/// <summary>The second result page: the rewards appear one by one, and a new pilot gets a moment of her own.</summary>
public sealed class RewardReveal : Component
{
    private const int CellSound = 100210000;
    private const int CellsInARow = 5, MostRowsShown = 2;
    private const float RowHeight = 156, FrameHeight = 116;
    private const float CellSeconds = 0.1f;
    private const float BeforeLight = 0.5f, LightSeconds = 1, AfterPilot = 0.25f;

    [Part(".")] private Box box = null!;
    [Part] private ScrollView itemListPanel = null!;

    /// <summary>Her cell has lit up, and it is time to show who she is.</summary>
    public event Action<GirlData>? PilotWon;

    /// <param name="goldTag">Written on the gold when today's limit has cut it.</param>
    public IEnumerator<Wait> Reveal(List<ProtoViewItem> rewards, string goldTag)
    {
        using var inputLock = OLUIRoot.LockInput();
        box.Height = FrameHeight + RowHeight * Math.Min((rewards.Count + CellsInARow - 1) / CellsInARow, MostRowsShown);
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
        cell.GetBelow<BackPackCell>()!.ShowDropItem(reward.Id, reward.Num);
        cell.Require<Label>("name").Text = reward.GetName() ?? "";
        cell.Find("sub")!.Active = tag.Length > 0;
        cell.Require<Label>("sub/Text").Text = tag;
        return cell;
    }

    /// <summary>A pilot whom the player had already leaves only what she turned into.</summary>
    private IEnumerator<Wait> ShowGirlAward(ProtoViewItem award, Node cell)
    {
        yield return Wait.Seconds(BeforeLight);
        Game.Load<Template>("道具获得展开光")?.Spawn(cell).SiblingIndex = 0;
        yield return Wait.Seconds(LightSeconds);
        if (award.Num == 0)
            cell.Destroy();
        else if (award.GetGirlData() is { } pilot)
            PilotWon?.Invoke(pilot);
        yield return Wait.Seconds(AfterPilot);
    }
}
