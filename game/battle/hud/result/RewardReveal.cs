namespace Tideward.Battles.Hud;

/// <summary>The second result page: the rewards appear one by one, and a new pilot gets a moment of her own.</summary>
public sealed class RewardReveal : Component
{
    private const int CellSound = 100210000;
    private const float CellSeconds = 0.1f;
    private const float PilotSeconds = 1;

    [Part] private ScrollView itemListPanel = null!;

    /// <param name="goldTag">Written on the gold when today's limit has cut it.</param>
    public IEnumerator<Wait> Reveal(List<ProtoViewItem> rewards, int goldId, string goldTag)
    {
        using var inputLock = OLUIRoot.LockInput();
        foreach (var reward in rewards.Where(reward => reward.Num > 0).OrderBy(reward => reward.Id != goldId))
        {
            Game.Play(CellSound);
            var cell = Game.Load<Template>("ResultReward")!.Spawn(itemListPanel.Content.Node);
            cell.GetBelow<BackPackCell>()!.ShowDropItem(reward.Id, reward.Num);
            cell.Require<Label>("name").Text = DatasManager.GetInfo<string>(reward.Id, nameof(BaseData.Name)) ?? "";
            cell.Find("sub")!.Active = reward.Id == goldId && goldTag.Length > 0;
            cell.Require<Label>("sub/Text").Text = goldTag;

            var isPilot = DatasManager.TryGet1<ItemData>(reward.Id)?.ItemType == ItemType.PilotItem;
            if (isPilot)
                Game.Load<Template>("道具获得展开光")?.Spawn(cell).SiblingIndex = 0;
            yield return Wait.Seconds(isPilot ? PilotSeconds : CellSeconds);
        }
    }
}
