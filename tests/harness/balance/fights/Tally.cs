using System.Text.Json.Serialization;

namespace Tideward.Harness.Balance.Fights;

/// <summary>How often a promise could be kept, how often it was, and where it first wasn't.</summary>
internal sealed class Tally
{
    private const int MostPlaces = 3;

    public int Kept { get; set; }
    public int All { get; set; }
    public List<string> Broken { get; set; } = [];

    [JsonIgnore]
    public float Share => (float)Kept / Math.Max(1, All);

    public void Note(bool isKept, string place)
    {
        All++;
        if (isKept)
            Kept++;
        else if (Broken.Count < MostPlaces)
            Broken.Add(place);
    }

    public void Add(Tally other)
    {
        (Kept, All) = (Kept + other.Kept, All + other.All);
        Broken.AddRange(other.Broken.Take(MostPlaces - Broken.Count));
    }
}
