namespace Tideward.Battles.Weapons;

/// <summary>A weapon's magazine.</summary>
public sealed class BulletNumManager
{
    /// <summary>A magazine of this size or more never runs out.</summary>
    public const int Infinite = 9999;

    private int maxBulletNum = int.MaxValue;
    private int bulletNum = int.MaxValue;
    private BaseUnit? unit;

    /// <summary>Reading it counts the unit's extra bullets in.</summary>
    public int MaxBulletNum
    {
        get => (int)Math.Clamp((long)maxBulletNum + (unit?.propertys?.battleProperty?.ExtraBulletNum ?? 0), 0, int.MaxValue);
        set => maxBulletNum = value;
    }

    public int BulletNum
    {
        get => bulletNum;
        set => bulletNum = Math.Clamp(value, 0, MaxBulletNum);
    }

    public void InitData(BaseShootFSM shoot) => unit = shoot.unitThis;

    public void RefreshBulletNum() => BulletNum = MaxBulletNum;
}
