namespace Tideward.Battles.Weapons;

/// <summary>A pilot's one-piece armour, which brings its own weapon. Times are milliseconds.</summary>
public sealed class MachineArmorData : BaseData
{
    public DistanceType DistanceType;
    public int Clip;
    public ReloadType ReloadType;
    public int ReloadTime;
    public int ReloadRecover;
    public int AccumulatingTime;
    public int ShootInterval;
    public float AttackSpeed;
    public float WeaponSpeed;
    public float Trigger;
    public float[] BulletlAggRatio = [];
    public int BulletAggValue;
    public PropertyValues AddProperty = new();
}
