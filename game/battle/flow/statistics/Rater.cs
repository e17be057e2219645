namespace Tideward.Battles.Flow;

/// <summary>Something that rates a battle in points.</summary>
public interface IScore
{
    int GetScore();
}

/// <summary>Where scores are made.</summary>
public static class RaterFactory
{
    public static IScore CreateRater(float[] ratios, Func<int>[] dataGetters) => new Rater(ratios, dataGetters);
}

/// <summary>A weighted sum of counters, which are read again for each score. It is rounded down, also below zero.</summary>
public sealed class Rater(float[] ratios, Func<int>[] dataGetters) : IScore
{
    public int GetScore()
    {
        var sum = 0f;
        for (var i = 0; i < ratios.Length; i++)
            sum += ratios[i] * dataGetters[i]();
        return (int)MathF.Floor(sum);
    }
}
