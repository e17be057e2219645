/*
 * Describes one dungeon and settles which of its stages will be played. RefreshData finds the
 * dungeon through the number in the stage's SceneFunctionPara, fills the labels, shop and level
 * rows, then calls Select. Select marks the row and writes its stage to UICommonData.stageId, from
 * which the story setting is saved too. OnCreate has to run first, because it collects the rows
 * and connects the buttons, and the handlers read dungeonData, which RefreshData sets.
 */
using static Tideward.Data.DataTools;

namespace Tideward.Features.Chapters;

/// <summary>
/// The side panel of a dungeon: its boss, its levels to choose from, the day's attempts and its shop. The chapter page owns the
/// start button.
/// </summary>
public sealed class BossStageInfoBox : BaseUI
{
    private const int BuyAttemptText = 10011686;
    private const int BuyText = 10010195;
    /// <summary>
    /// Saved as the stage whose story is skipped when the story is to be shown.
    /// </summary>
    private const int NoStage = int.MinValue;
    private const int HelpText = 19090;
    private const int ShopTab = 1;

    /// <summary>
    /// Read once, in OnCreate, so names set after that do not reach the tabs.
    /// </summary>
    public string[] tabNames = [];

    [Part] public Button startLevelBtn = null!;
    [Part] private Button helpBtn = null!, btn_BuyTimes = null!;
    [Part] private Toggle showStroy = null!;
    [Part] private Label TypeTxt = null!, titleTxt = null!, desc = null!, Nametxt = null!, lbl_TimesTxt = null!;
    [Part] private PilotPicture pilot = null!;
    [Part] private ToggleGroupHandler toggleTools = null!;
    [Part] private Node levelPanel = null!;
    [Part] private DungeonShop ShopPanel = null!;

    /// <summary>
    /// A row's place here is also its place in DungeonStageGroup, so the rows' order in the tree
    /// decides which stage each one shows.
    /// </summary>
    private DungeonLevelRow[] levels = [];
    private DungeonData dungeonData = null!;

    /// <summary>Shows the stage's dungeon, at the level last chosen there or else the highest that is open.</summary>
    public void RefreshData(StageData? stageData)
    {
        // A missing stage, a parameter that is not a number or an unknown dungeon leaves the panel
        // as it was.
        if (!int.TryParse(stageData?.SceneFunctionPara, out var id) || DatasManager.Get<DungeonData>(id) is not { } dungeon)
            return;
        Node.Active = true;
        dungeonData = dungeon;
        TypeTxt.Text = dungeon.Title;
        titleTxt.Text = dungeon.DungeonName;
        desc.Text = dungeon.Disc;
        var skin = DatasManager.Get<GirlSkinData>(DatasManager.Get<GirlData>(dungeon.BossID)?.BasicSkin ?? 0);
        Nametxt.Text = skin?.SkinName ?? "";
        pilot.Show(skin);
        ShowAttempts();
        ShopPanel.Show(dungeon);

        // Show decides whether a row is open, so it must run for the whole list before the search
        // for the highest open row below.
        foreach (var (index, row) in levels.Index())
            row.Show(index, dungeon.DungeonStageGroup.ElementAtOrDefault(index));
        showStroy.IsOn = !LocalUserStorage.skipStoryDungeon.Contains(id);
        // If the rows are open, open and locked, the default is 1. With none open it is -1, which
        // Select ignores.
        Select(UICommonData.dungeonIndex.GetValueOrDefault(id, Array.FindLastIndex(levels, row => row.IsOpen)));
    }

    /// <summary>Offers one more attempt for today; <paramref name="hint"/> heads the question.</summary>
    public void BuyTimes(string hint)
    {
        var price = ExtraAttempts.DungeonPrice(DataCenter.Data.User).Count;
        CurrencyExchangeAlert.AskToPay(
            price, GetLanguageString(BuyAttemptText, "", price, DataTools.GetCrystal()),
            () => ServerManager.BuyPersonalCopyDailyCount().successAction = _ => ShowAttempts(), GetLanguageString(BuyText), hint);
    }

    public void SetReStartState(bool restart) => startLevelBtn.Interactable = !restart;

    protected override void OnCreate()
    {
        // Show deactivates rows that have no stage, so inactive ones must be collected as well.
        levels = levelPanel.GetAllBelow<DungeonLevelRow>(includeInactive: true);
        foreach (var (index, row) in levels.Index())
        {
            row.button.OnClick = _ =>
            {
                // Only what she has tapped is remembered: a win opens a better one.
                if (row.IsOpen)
                    UICommonData.dungeonIndex[dungeonData.ID] = index;
                // Locked rows go through Select too, since that is where the bounties are offered.
                Select(index);
            };
        }

        toggleTools.action = tab =>
        {
            levelPanel.Active = tab != ShopTab;
            ShopPanel.Node.Active = tab == ShopTab;
        };
        toggleTools.RegisterButton(tabNames);
        showStroy.Changed += SwitchStory;
        btn_BuyTimes.OnClick = _ => BuyTimes("");
        helpBtn.OnClick = _ => HelpButton.Show(HelpText);
    }

    private void ShowAttempts()
    {
        var player = DataCenter.Data.User;
        // Used attempts may exceed the maximum: 4 used of 3 reads 0/3, not -1/3.
        var left = Math.Max(0, player.MaxPersonalCopyDailyCount - player.PersonalCopyDailyCount);
        lbl_TimesTxt.Text = $"{left}/{player.MaxPersonalCopyDailyCount}";
    }

    private void Select(int chosen)
    {
        if (levels.ElementAtOrDefault(chosen) is not { } level)
            return;
        if (!level.IsOpen)
        {
            level.OfferBounties();
            return;
        }

        foreach (var (index, row) in levels.Index())
            row.Selected = index == chosen;
        // Must come before SaveStorySkip, which stores this ID when the story is switched off.
        UICommonData.stageId = dungeonData.DungeonStageGroup[chosen];
        SaveStorySkip();
    }

    private void SwitchStory(bool isShown)
    {
        // Removing first keeps the dungeon listed at most once, whichever way the toggle goes.
        LocalUserStorage.skipStoryDungeon.Remove(dungeonData.ID);
        if (!isShown)
            LocalUserStorage.skipStoryDungeon.Add(dungeonData.ID);
        SaveStorySkip();
    }

    private void SaveStorySkip()
    {
        LocalUserStorage.skipStoryBossStageID = showStroy.IsOn ? NoStage : UICommonData.stageId;
        LocalUserStorage.Flush();
    }
}
