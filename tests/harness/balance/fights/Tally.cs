namespace Tideward.Harness.Balance.Fights;

/// <summary>What the cases of a promise were worth, from 0 for a broken one to 1, and where the first broken ones were.</summary>
internal sealed class Tally
{
    private const int MostPlaces = 3;

    public float Worth { get; set; }
    public int Cases { get; set; }
    public List<string> Broken { get; set; } = [];

    public float Mean => Worth / Math.Max(1, Cases);

    public void Add(Tally other)
    {
        (Worth, Cases) = (Worth + other.Worth, Cases + other.Cases);
        Broken.AddRange(other.Broken.Take(MostPlaces - Broken.Count));
    }
}
