namespace Tideward.Battles.Units;

/// <summary>A unit's own speed, and the speeds that others impose on it. The latest owner wins.</summary>
public sealed class MoveSpeed
{
    private readonly OrderedDictionary<object, float> tempSpeedDic = [];

    public float DefaultSpeed { get; private set; }

    /// <summary>A negative temporary speed lets the default through.</summary>
    public float Speed => tempSpeedDic.Count > 0 && tempSpeedDic.GetAt(tempSpeedDic.Count - 1).Value is >= 0 and var temporary
        ? temporary
        : DefaultSpeed;

    public float Ratio => DefaultSpeed == 0 ? 1 : Speed / DefaultSpeed;

    public void Reset(float defaultSpeed)
    {
        DefaultSpeed = defaultSpeed;
        tempSpeedDic.Clear();
    }

    public void SetTempSpeed(object key, float speed) => tempSpeedDic[key] = speed;

    public void RemoveTempSpeed(object key) => tempSpeedDic.Remove(key);
}
