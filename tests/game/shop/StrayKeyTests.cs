using Tideward.Features.Building;
using Tideward.Features.Items;
using Tideward.Features.Pilots;
using Tideward.Features.Recruiting;

namespace Tideward.Tests.Shop;

/// <summary>Whoever hammers a key has not read what it would pay.</summary>
public sealed class StrayKeyTests : OnlineTest
{
    private const int Mio = 12, RiceBall = 3010, Stubs = 6012, StarProof = 429;

    /// <summary>A gate that even a beginner has passed.</summary>
    private const int AlwaysOpen = 3;

    /// <summary>Whatever asks for a payment, as if a key had opened it.</summary>
    public static TheoryData<string, Action> Bills => new()
    {
        { "a good for coins", OfferStarProof },
        { "an order", () => OLUIPage.ShowPage<DevelopAlertPage>(RecruitWidgetUI.Pools[0].ID) },
        { "a skill", AskForSkill },
        { "a deed", () => OLUIPage.ShowPage<CharactorFavorableUseItemPage>(
            new CharactorFavorableUseItemPage.InitData(RiceBall, 1, () => ServerManager.ItemSell(false, [RiceBall], 1), "")) },
        { "lunches for sale", () => OLUIPage.ShowPage<SellAlertAlertPage>(new ChosenItem(Model.Items[RiceBall])) },
        { "a ferry", ShowChart },
        { "a star", () => ShowFile<StarTab>() },
    };

    private static ProtoGirl Pilot => Model.Girls[Mio];

    [Theory]
    [MemberData(nameof(Bills))]
    public void No_row_of_strokes_pays_for(string bill, Action open)
    {
        Prepare();
        foreach (var key in new[] { Key.Enter, Key.PadA })
        {
            Strike(key);
            open();
            Until(() => OLUIPage.GetLastPage() is { IsIdle: true });
            Seconds(1);
            var purse = Purse();
            for (var stroke = 0; stroke < 8; stroke++)
                Strike(key);
            Seconds(1);
            Assert.Equal((bill, purse), (bill, Purse()));
            OLUIPage.DestroyAllPage();
            Seconds(0.5f);
        }
    }

    /// <summary>She has tapped a good, and reads what it costs.</summary>
    [Fact]
    public void A_window_that_she_has_opened_by_hand_takes_a_payment_by_key()
    {
        Prepare();
        InputFeed.Tap(Vector2.One);
        Seconds(0.1f);
        var gold = DataTools.GetGold();
        OfferStarProof();
        Until(IsShown<ExChangeAlertPage>);
        Seconds(0.4f);
        Strike(Key.Enter);
        Until(IsShown<AwardAlertPage>);
        Assert.Equal(gold - DatasManager.Get<ShopData>(StarProof)!.Price, DataTools.GetGold());
    }

    private static void OfferStarProof() => OLUIPage.ShowPage<ExChangeAlertPage>(new ExchangeData { changeId = StarProof });

    private static void AskForSkill()
    {
        var (skill, level) = Pilot.SkillLeveList.First();
        OLUIPage.ShowPage<SkillLvUpPage>(new GirlSkillUpStruct(
            false, DatasManager.DataUtils.GetSkillArrayData(skill, level)!, () => ServerManager.GirlSkillUp(Mio, skill)));
    }

    /// <summary>A purse for everything, and all gates open.</summary>
    private void Prepare()
    {
        LogIn();
        LocalUserStorage.Init(Model.User.UserId);
        foreach (var gate in DatasManager.Gets<OpenFunctionData>())
            gate.OpenCondition = AlwaysOpen;
        Give(ItemIds.Gold, 1_000_000);
        Give(ItemIds.RecruitTicket, 20);
        Give(ItemIds.Part, 1000);
        Give(RiceBall, 50);
        Give(Stubs, 100);
        foreach (var cost in Prices.Skill(Pilot.SkillLeveList.First().Key, 1))
            Give(cost.Id, 100);
    }

    private static string Purse() => string.Join(';',
        Model.Items.Values.Where(item => item.Num > 0).OrderBy(item => item.Id).Select(item => $"{item.Id}×{item.Num}"));

    private static void Strike(Key key)
    {
        InputFeed.Tap(key);
        Seconds(0.4f);
    }

    private static void ShowChart()
    {
        OLUIPage.ShowPage<RecruitCharapterPage>();
        Seconds(2);
        World.Find("toggleTools")!.Get<ToggleTools>()!.Click(RecruitCharapterUI.ChartTab, force: true);
    }

    private static void ShowFile<T>()
        where T : PilotTab
    {
        OLUIPage.ShowPage<CharacterPage>(new CharacterShowData(Pilot, isShare: false, CharacterShowData.FromHangar));
        Seconds(2);
        OLUIPage.GetUIPage<CharacterPage>()!.ui.girlInfoPanel.GoTo<T>();
    }
}
