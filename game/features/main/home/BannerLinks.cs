using Tideward.Features.PersonalStory;
using Tideward.Features.Shop;
using Tideward.Features.Tasks;

namespace Tideward.Features.Main;

/// <summary>Where banners lead: through a door, and some to one thing behind it.</summary>
public static class BannerLinks
{
    /// <summary>The gifts whose bookmarks have a banner.</summary>
    private static readonly Dictionary<LinkPage, RechargeActivePageName> Bookmarks = new()
    {
        [LinkPage.SkinSale] = RechargeActivePageName.SkinOffer,
        [LinkPage.AccumulatedRecharge] = RechargeActivePageName.SpecialAgreement,
        [LinkPage.MonthSeasonCard] = RechargeActivePageName.TradeContract,
        [LinkPage.SevenDayLogin] = RechargeActivePageName.SevenDayLogin,
        [LinkPage.Anniversary] = RechargeActivePageName.AccumulatedSignIn,
    };

    extension(BannerContentData banner)
    {
        /// <summary>The door to what the banner shows; null while that isn't there.</summary>
        public Door? OpenDoor =>
            banner is { LinkPage: LinkPage.EvelynStory, Place: > 0 and var pilot } && !StoryParts.HasNews(pilot) ? null
            : !Bookmarks.TryGetValue(banner.LinkPage, out var bookmark) ? Doors.OpenDoorOf(banner.LinkPage)
            : DataTools.CheckButtonOpen(ButtonOpenType.SevenDayAward) && WelfareTab.Open.Any(tab => tab.Name == bookmark)
                ? Doors.Of(ButtonOpenType.SevenDayAward)
                : null;

        /// <summary>Null if the door alone leads there.</summary>
        private Action? Way => banner switch
        {
            _ when Bookmarks.TryGetValue(banner.LinkPage, out var bookmark) => () => RechargeActivePage.WaitAndShow(bookmark),
            { LinkPage: LinkPage.EvelynStory, Place: > 0 and var pilot } => () => OLUIPage.ShowPage<PersonalStoryPage>(pilot),
            { LinkPage: LinkPage.GiftShop } => () => ShopPage.OpenAt(banner.Place),
            _ => null,
        };

        public void Follow()
        {
            if (banner.OpenDoor is { } door)
                Doors.Open(door.Feature, banner.Way);
        }
    }
}
