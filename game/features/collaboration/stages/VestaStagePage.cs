namespace Tideward.Features.Collaboration;

/// <summary>An area of the guest harbour: its eight wheels are stages. Show it with a <see cref="Place"/>.</summary>
public sealed class VestaStagePage : FreshPage<VestaStageUI>
{
    private Place Shown => data as Place ?? new(1);

    public override void Refresh() => ui.Show(Shown);

    protected override IEnumerable<HttpManager.Operation> Ask() =>
        [ServerManager.GetProtoVestaBaseInfo(), ServerManager.GetProtoVestaChapterInfo(Shown.Chapter)];

    /// <param name="Chapter">From 1, like the difficulty and the order of a stage.</param>
    /// <param name="AtBoss">It goes on to the boss of the day.</param>
    /// <param name="Won">The stage that has just been won; 0 for none.</param>
    public sealed record Place(int Chapter, int Difficulty = 1, bool AtBoss = false, int Won = 0);
}
