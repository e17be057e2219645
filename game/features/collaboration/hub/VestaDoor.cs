/*
 * Describes the guest harbour as one of the game's doors: when it is lit, which answers concern
 * it, which page it opens and where an item can be found in it. The light joins the static counts
 * of the hub page, so both follow the same rules.
 */
namespace Tideward.Features.Collaboration;

/// <summary>The way to the visit of the guest harbour.</summary>
public sealed class VestaDoor() : Door(ButtonOpenType.VestaCollaboration)
{
    /// <summary>The tasks come with those of the home page.</summary>
    public override bool IsLit => VestaActivityPageUI.TasksDone > 0 || VestaActivityPageUI.OrdersDone > 0
        || VestaActivityPageUI.RepairsDone.Any() || VestaActivityPageUI.DonationsThanked > 0
        || VestaActivityPageUI.PresentsOfVisitors > 0 || VestaActivityPageUI.StarPrizes.Any();

    public override OperationCode[] News =>
    [
        OperationCode.GetProtoVestaTechRoomInfo, OperationCode.GetProtoVestaBaseInfo, OperationCode.GetAreaRepairInfo,
        OperationCode.GetVestaGirlsInfo,
    ];

    public override LinkPage Link => LinkPage.VestaCollaboration;

    public override ActivityType Event => ActivityType.VestaOverall;

    /// <summary>
    /// Kept apart from News because each of these requests needs the number of an area, which a
    /// bare operation code cannot carry.
    /// </summary>
    public override IEnumerable<HttpManager.Operation> AskForNews() =>
        Enumerable.Range(1, VestaActivityPageUI.GetMaxChapterIndex() + 1).Select(ServerManager.GetProtoVestaChapterInfo);

    /// <summary>
    /// Looks only at stages in open areas and names each area once: an item that falls in three
    /// stages of area 2 gives a single source.
    /// </summary>
    public override IEnumerable<Source> SourcesOf(int item) => DatasManager.Gets<VestaStageData>()
        .Where(stage => stage.Chapter <= VestaActivityPageUI.GetMaxChapterIndex() + 1
            && DatasManager.Get<StageData>(stage.StageID)!.WhatFalls().Contains(item))
        .Select(stage => stage.Chapter).Distinct().Select(chapter => new Source(SourceKind.Season, VestaStageUI.NameOf(chapter)));

    public override bool LeadsTo(OLUIPage page) => page is VestaActivityPage;

    public override void Open() => OLUIPage.ShowPage<VestaActivityPage>();
}
