namespace Tideward.Features.Building;

/// <summary>A material of a refit, and the ways to more of it.</summary>
public sealed class RecruitGaizaoCell2 : Component
{
    private const string Enough = nameof(Palette.Enough), TooFew = nameof(Palette.Short);

    [Part] private Label nameText = null!, hasText = null!, needText = null!;
    [Part] private ItemFrame icon = null!;
    [Part("icon")] private Button tips = null!;
    [Part] private Image bossIcon = null!;
    [Part] private Button btn_jump1 = null!, btn_jump2 = null!;

    /// <param name="need">What one refit takes.</param>
    /// <param name="stageId">Where it drops; 0 for nowhere in particular. The way there shows once the stage is open.</param>
    /// <param name="isSold">It can be bought.</param>
    /// <param name="bought">Runs after a purchase, which may have taken some of another material.</param>
    public void Show(Goods need, int stageId, bool isSold, Action bought)
    {
        var (row, held) = (DatasManager.Get<ItemData>(need.Id)!, DataTools.GetItemNum(need.Id));
        icon.ShowGoods(need.Id);
        tips.OnClick = _ => OLUIPage.ShowPage<ItemTipsPage>(need.Id);
        nameText.Text = row.Name;
        needText.Text = $"/ {need.Count}";
        hasText.Text = Game.ToColor($"{held}", held < need.Count ? TooFew : Enough);

        var stage = DatasManager.TryGet1<StageData>(stageId) is { } source
            && (source.PreScene == 0 || DataTools.JudgeStageComplate(source.PreScene)) ? source : null;
        btn_jump1.Node.Active = stage is not null;
        var boss = stage is null ? null : BossOf(stage);
        bossIcon.Node.Active = boss is not null;
        if (boss is not null)
            bossIcon.Sprite = Game.Load<Sprite>(boss.StageHeadIcon);
        btn_jump1.OnClick = _ => OLUIPage.ShowPage<ChapterPage>(stageId);
        btn_jump2.Node.Active = isSold && row.ShopID.Length > 0;
        btn_jump2.OnClick = _ => OLUIPage.ShowPage<ExChangeAlertPage>(new ExchangeData
        {
            changeId = row.ShopID[0],
            exchangeCallBack = bought,
        });
    }

    private static GirlSkinData? BossOf(StageData stage) =>
        StageStart.DungeonOf(stage) is { } dungeon
        && DatasManager.TryGet1<GirlData>(dungeon.BossID) is { } boss
            ? DatasManager.Get<GirlSkinData>(boss.BasicSkin)
            : null;
}
