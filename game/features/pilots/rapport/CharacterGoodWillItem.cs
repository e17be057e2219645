/*
 * Fills the two kinds of cell in the goodwill lists: a gift with its button, and a level with its
 * reward. The cells read names and pictures from the tables, but whether a gift is liked and what
 * giving it does come from CharacterGoodWill. Each Show overwrites what the last one left, so a
 * cell can be filled again for another row.
 */
namespace Tideward.Features.Pilots;

/// <summary>A gift, and how much it means to this pilot.</summary>
public sealed class CharacterGoodWillItem : Component
{
    private const int LikedText = 10023122;

    private static readonly Color Liked = Palette.Signal, Plain = Palette.TextSoft;

    [Part] private BackPackCell item = null!;
    [Part] private Label itemName = null!, index = null!, goodWillPoint = null!, addition = null!;
    [Part] private Button btn_gift = null!;
    [Part(".")] private Image card = null!;

    /// <param name="give">Null for a pilot who can't like the player any better.</param>
    public void Show(ProtoItem gift, bool isLiked, float bonus, Action? give)
    {
        var row = DatasManager.Get<ItemData>(gift.Id)!;
        Node.Name = $"Gift{gift.Id}";
        item.ShowDropItem(gift.Id, gift.Num);
        itemName.Text = row.Name;
        index.Text = DatasManager.DataUtils.GetEnumString(row.Gift) + (isLiked ? DataTools.GetLanguageString(LikedText) : "");
        index.Color = isLiked ? Liked : Plain;
        // The worth without the bonus, which stands beside it as a percentage: a bonus of 0.2
        // reads "+20%" and isn't added to this number.
        goodWillPoint.SetNumber(row.UsedGetPara[0]);
        addition.Text = isLiked ? $"+{bonus * 100:0}%" : "";
        card.Sprite = Game.Load<Sprite>(isLiked ? "ui_cell_selected" : "ui_paper");
        // One key names both sprites, so the normal and the pressed look can't come from different
        // buttons.
        var key = isLiked ? "ui_button_gold" : "ui_button_plain";
        btn_gift.Node.Get<Image>()!.Sprite = Game.Load<Sprite>($"{key}_normal");
        btn_gift.PressedSprite = Game.Load<Sprite>($"{key}_pressed");
        btn_gift.Node.Active = give is not null;
        btn_gift.IsAnswer = true;
        // Assigned and not added, so a cell that is filled again gives the new gift and forgets
        // the old one.
        btn_gift.OnClick = _ => give?.Invoke();
    }
}

/// <summary>What a level of goodwill brings.</summary>
public sealed class PromiseCell : Component
{
    private const int BeforeLevelText = 10011948, AfterLevelText = 10011949;

    [Part] private BackPackCell item = null!;
    [Part] private Label desc = null!, rewardType = null!, rewardName = null!;
    [Part] private Node clear = null!, token = null!;
    [Part("token/Sign")] private Image sign = null!;

    public void Show(GoodwillData level, ProtoGirl pilot)
    {
        desc.Text =
            $"{DataTools.GetLanguageString(BeforeLevelText)}{level.GoodwillLevel}{DataTools.GetLanguageString(AfterLevelText)}";
        clear.Active = pilot.GoodwillLevel >= level.GoodwillLevel;
        // Gives 0 for an empty list. For things this is an item's ID, for UnlockSkill the ID of
        // the skill.
        var first = level.GoodwillRewardPara.FirstOrDefault();
        // These kinds have an item as their first parameter and are shown by it. The others get
        // the token, whose sign is set only when it is visible.
        var isThing = level.GoodwillRewardType
            is GoodwillRewardType.RewardItem or GoodwillRewardType.BirthdayWish or GoodwillRewardType.UnlockVoice;
        item.Node.Active = isThing;
        token.Active = !isThing;
        if (isThing)
            item.ShowDropItem(first);
        else
            sign.Sprite = Game.Load<Sprite>(level.GoodwillRewardType switch
            {
                GoodwillRewardType.UnlockSkill => "icon_star-medal",
                _ => "icon_scroll-quill",
            });
        rewardType.TextId = level.GoodwillRewardType switch
        {
            GoodwillRewardType.RewardItem => 10011596,
            GoodwillRewardType.UnlockSkill => 10011597,
            GoodwillRewardType.PilotMission => 10010620,
            GoodwillRewardType.UnlockVoice => 10013273,
            GoodwillRewardType.BirthdayWish => 10013274,
            _ => 10023006,
        };
        // Items are all listed, as in "A×2、B×1", though the picture shows just the first. A voice
        // is named by the line the pilot has in her present skin. Whatever has no name, or a row
        // that isn't found, leaves the label empty.
        rewardName.Text = (level.GoodwillRewardType, level.GoodwillRewardPara) switch
        {
            (GoodwillRewardType.RewardItem, var pairs) =>
                string.Join("、", Goods.In(pairs).Select(goods => $"{DataTools.GetItemName(goods.Id)}×{goods.Count}")),
            (GoodwillRewardType.UnlockVoice, _) => PilotVoices.NameOf(pilot.Id, level)?.Text ?? "",
            (GoodwillRewardType.UnlockSkill, _) => DatasManager.TryGet1<TrunkSkillData>(first)?.TrunkSkillName ?? "",
            (GoodwillRewardType.BirthdayWish, _) => DataTools.GetItemName(first),
            _ => "",
        };
    }
}
