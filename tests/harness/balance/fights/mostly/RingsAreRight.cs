namespace Tideward.Harness.Balance.Fights.Mostly;

/// <summary>The ring round a disc says: now.</summary>
internal sealed class RingsAreRight : MainCasts
{
    public override string Words => "three of four casts at a ringing disc are just right";

    public override float Least => 0.75f;

    public override int Enough => 10;

    protected override void Judge(string pilot, Cast cast)
    {
        if (cast.Rings)
            Note(cast.IsRight ? 1 : 0, pilot);
    }
}
