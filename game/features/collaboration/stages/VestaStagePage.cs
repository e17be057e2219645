namespace Tideward.Features.Collaboration;

/// <summary>An area of the guest harbour: its eight wheels are stages. Show it with a <see cref="Place"/>.</summary>
public sealed class VestaStagePage : OLUIPage<VestaStageUI>
{
    private HttpManager.Operation[] requests = [];

    public VestaStagePage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.Normal)
    {
        uiPath = nameof(VestaStagePage);
        destoryOnDisable = true;
    }

    private Place Shown => data as Place ?? new(1);

    protected override void StartLoad()
    {
        requests = [ServerManager.GetProtoVestaBaseInfo(), ServerManager.GetProtoVestaChapterInfo(Shown.Chapter)];
    }

    /// <summary>What is refused counts as nothing won, so it keeps nobody from the page.</summary>
    public override bool IsLoading() => base.IsLoading() || requests.Any(request => !request.finish);

    public override void Refresh() => ui.Show(Shown);

    public override void StepBack() => ShowPage<VestaActivityPage>();

    /// <param name="Chapter">From 1, like the difficulty and the order of a stage.</param>
    /// <param name="AtBoss">It goes on to the boss of the day.</param>
    /// <param name="Won">The stage that has just been won; 0 for none.</param>
    public sealed record Place(int Chapter, int Difficulty = 1, bool AtBoss = false, int Won = 0);
}
