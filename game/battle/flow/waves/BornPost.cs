namespace Tideward.Battles.Flow;

/// <summary>A born point in the running battle, with the monsters that it has sent out so far.</summary>
public sealed class BornPost(ChuguaiData.Monsters.BornPoint point, float x)
{
    // A dead monster goes back to the pool and returns as another; its id tells the two apart.
    private readonly List<(MonsterUnit Unit, int ID)> spawned = [];

    public ChuguaiData.Monsters.BornPoint bornPoint => point;

    /// <summary>Where the script expects it along the stage.</summary>
    public float X => x;

    /// <summary>Its monster could not be made. That counts as its death, so that the battle can still end.</summary>
    public bool IsLost { get; private set; }

    public MonsterUnit? First => spawned is [var (unit, id), ..] && unit.ID == id ? unit : null;
    public bool HasFirstFallen => IsLost || (spawned.Count > 0 && First?.isDead != false);
    public IEnumerable<MonsterUnit> Living => spawned.Where(IsLiving).Select(entry => entry.Unit);

    public void Add(MonsterUnit unit) => spawned.Add((unit, unit.ID));

    public void Lose()
    {
        IsLost = true;
        point.status!.HP = 0;
    }

    /// <summary>The replacer is about to take over the target's id.</summary>
    public bool Replace(MonsterUnit target, MonsterUnit replacer)
    {
        var place = spawned.IndexOf((target, target.ID));
        if (place >= 0)
            spawned[place] = (replacer, target.ID);
        return place >= 0;
    }

    /// <summary>It has sent out monsters, and none has more than this share of its life left.</summary>
    public bool IsWornDownTo(float hpRatio)
    {
        foreach (var entry in spawned)
        {
            if (IsLiving(entry) && (hpRatio <= 0 || entry.Unit.HPData.HpRatio > hpRatio))
                return false;
        }

        return IsLost || spawned.Count > 0;
    }

    private static bool IsLiving((MonsterUnit Unit, int ID) entry) => entry.Unit.ID == entry.ID && !entry.Unit.isDead;
}
