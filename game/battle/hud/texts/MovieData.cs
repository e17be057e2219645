namespace Tideward.Battles.Hud;

/// <summary>A value that walks through its keys, a fixed share of a segment at each update.</summary>
public sealed class MovieData
{
    private float[] dataArray = [1.2f, 1];
    private float[] speedArray = [0.2f, 0.2f];
    private int index;
    private float t;

    public float Value { get; private set; }

    public bool IsEnd => index >= dataArray.Length - 1;

    /// <summary>The last speed holds for all further segments.</summary>
    public MovieData Init(float[] keys, float[] speeds)
    {
        (dataArray, speedArray) = (keys, speeds);
        return this;
    }

    public void Reset()
    {
        index = 0;
        t = 0;
        Value = dataArray[0];
    }

    public void Update()
    {
        if (IsEnd)
            return;
        t += speedArray[Math.Min(index, speedArray.Length - 1)];
        Value = Maths.Lerp(dataArray[index], dataArray[index + 1], Maths.Clamp01(t));
        if (t >= 1)
        {
            index++;
            t = 0;
        }
    }
}
