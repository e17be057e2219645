/*
 * Ties the ranking button to RankingPage, for opening it and recognising it.
 */
namespace Tideward.Features.Social;

public sealed class RankingDoor() : Door(ButtonOpenType.Ranking)
{
    public override bool LeadsTo(OLUIPage page) => page is RankingPage;

    public override void Open() => OLUIPage.ShowPage<RankingPage>();
}
