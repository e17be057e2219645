namespace Tideward.Features.Garage;

/// <summary>A machine at the back of the hall, which now and then reaches down, holds something and lets it go.</summary>
public sealed class HangarCrane : Component
{
    private const string Reach = "attack1", Hold = "attack3", LetGo = "attack9";
    private const float ShortestRest = 1.5f, LongestRest = 5, ShortestHold = 1.2f, LongestHold = 3;

    protected override void OnStart() => Run(Work(Node.GetBelow<Skeleton>()!));

    private static IEnumerator<Wait> Work(Skeleton arm)
    {
        while (true)
        {
            yield return Wait.RealSeconds(Whim.Range(ShortestRest, LongestRest));
            arm.Play(Reach);
            arm.Queue(Hold, loop: true);
            yield return Wait.RealSeconds(Whim.Range(ShortestHold, LongestHold));
            arm.Play(LetGo);
        }
    }
}
