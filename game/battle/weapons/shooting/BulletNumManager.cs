namespace Tideward.Battles.Weapons;

/// <summary>A weapon's magazine.</summary>
public sealed class BulletNumManager
{
    /// <summary>A magazine of this size or more never runs out.</summary>
    public const int Infinite = 9999;

    private int maxBulletNum = int.MaxValue;
    private int bulletNum = int.MaxValue;
    private BaseUnit? unit;
    private bool isWeapon;

    /// <summary>Reading it includes everything that enlarges the unit's magazines.</summary>
    public int MaxBulletNum
    {
        get
        {
            if (unit?.propertys?.battleProperty is not { } own)
                return maxBulletNum;
            var size = isWeapon ? maxBulletNum * (double)own.mainWeaponBulletNumRatio : maxBulletNum;
            return (int)Math.Clamp(size + own.ExtraBulletNum, 0, int.MaxValue);
        }
        set => maxBulletNum = value;
    }

    public int BulletNum
    {
        get => Math.Min(bulletNum, MaxBulletNum);
        set => bulletNum = Math.Clamp(value, 0, MaxBulletNum);
    }

    public void InitData(BaseShootFSM shoot) => (unit, isWeapon) = (shoot.unitThis, shoot.isWeapon);

    public void RefreshBulletNum() => BulletNum = MaxBulletNum;
}
