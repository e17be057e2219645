namespace Tideward.Features.Pilots;

/// <summary>Something that a star costs, on a ticket: how much there is, and how much is needed.</summary>
public sealed class StubCard : Component
{
    private const int LongNumber = 1000;

    /// <summary>More digits than these, of both numbers, are written smaller still.</summary>
    private const float MostDigits = 10;

    /// <summary>Of a short number. What is needed is written smaller, and so is a long one.</summary>
    public float numberSize = 40;

    private static readonly Color Enough = Palette.Enough, Short = Palette.Short;

    [Part(".")] private Button button = null!;
    [Part] private Image portrait = null!, icon = null!;
    [Part] private Label itemName = null!, havecountTxt = null!, needcountTxt = null!;
    [Part] private Node enough = null!;

    /// <summary>The pilot's own stubs show her face. Without a cost there is no card.</summary>
    public void Show(Goods? cost, GirlData pilot)
    {
        Node.Active = cost is not null;
        if (cost is not { } need || DatasManager.Get<ItemData>(need.Id) is not { } item)
            return;
        var have = DataTools.GetItemNum(need.Id);
        var isHers = need.Id == pilot.ItemID;
        portrait.Hidden = !isHers;
        icon.Hidden = isHers;
        if (isHers)
            portrait.Sprite = Game.Load<Sprite>(DataTools.GetGirlSkinDataByGrilId(pilot.ID)?.HeadIcon_square ?? "");
        else
            icon.Sprite = Game.Load<Sprite>(item.Icon);
        itemName.Text = item.Name;
        havecountTxt.Text = DataTools.GetMoneyValue(have);
        havecountTxt.Color = have >= need.Count ? Enough : Short;
        needcountTxt.Text = $"/ {need.Count}";
        var digits = havecountTxt.Text.Length + $"{need.Count}".Length;
        havecountTxt.Size = need.Count < LongNumber ? numberSize : numberSize * 0.7f * MathF.Min(1, MostDigits / digits);
        needcountTxt.Size = havecountTxt.Size * (need.Count < LongNumber ? 0.6f : 0.68f);
        enough.Active = have >= need.Count;
        button.OnClick = _ => OLUIPage.ShowPage<ItemTipsPage>(need.Id);
    }
}
