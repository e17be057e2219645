namespace Tideward.Battles.Units;

// A monster's end: its drops, its explosions one after another, and then its body, which goes or stays as a corpse.
public partial class MonsterUnit
{
    private const int BoneEffectOrder = 5;
    private const int ScarOrder = -4000;
    private const float FadeSeconds = 0.3f;

    /// <summary>Effects that go with the body.</summary>
    private readonly List<DisplayEffect> effects = [];

    /// <summary>How long it takes until the last of it has gone off or gone out.</summary>
    public float FallSeconds => monsterModelData.deadEffects.Sum(step => step.delayTime);

    private bool Disappears => bornPoint?.DispearOnDead switch
    {
        DisappearMode.Yes => true,
        DisappearMode.No => false,
        _ => monsterModelData.isDispearOnDead,
    };

    public void RemoveModel()
    {
        // An effect that has ended may already be playing for another unit.
        foreach (var effect in effects)
        {
            if (effect.IsAlive() && effect.unit == this)
                effect.DestroySelf(immediately: true);
        }

        Battle.instance.unitManager.RemoveUnit(this, removeFromAllUnit: true);
        marks.RemoveHPBar(immediately: true);
        RemoveMarks();
        initReady = false;
        Node.Destroy();
    }

    protected override void OnDieComple(bool isExplode)
    {
        bornPoint?.status?.HP = 0;
        Summoner?.SummonManager.Remove(this);
        Battle.instance.dropMamager.DropItem(this);
        aiManager.ResetBornCount();
        RemoveMarks();
        Run(DieCompleEnum(isExplode));
    }

    private void RemoveMarks()
    {
        monsterArrow?.Remove();
        monsterArrow = null;
        marks.RemoveBottomCircle();
    }

    private IEnumerator<Wait> DieCompleEnum(bool isExplode)
    {
        // The hit that killed it, and the listeners of its death, may not be finished with it yet.
        do
            yield return Wait.Frame;
        while (BattleTime.GetTimescale() == 0);
        if (!isDead)
            yield break;

        var steps = isExplode ? monsterModelData.deadEffects : [];
        foreach (var step in steps)
        {
            for (var left = step.delayTime; left > 0; left -= BattleTime.GetDeltaTime())
                yield return Wait.Frame;
            if (step == steps[^1] && step.resourceIDs.Length > 0)
                yield return Wait.Seconds(Battle.instance.unitManager.deadExplodManager.TakeTurn());
            CreateEffect(step);
        }

        // An effect that stopped its time cannot start it again once it has left the field, and its explosions would hang there.
        while (isHurting || BattleTime.GetOriginalTimeScale() == 0)
            yield return Wait.Frame;
        if (!isDead)
            yield break;
        if (isExplode && monsterModelData.hasExplodeScarEffect && Battle.configData.explodeScarEffect is { } scar)
            Game.CreateDisplayEffect(OnTheSpot(scar, ScarOrder));
        if (isExplode && Disappears && monsterModelData.restSeconds > 0)
            yield return Wait.For(Rest());
        if (isDead)
            DestroyModel();
    }

    private IEnumerator<Wait> Rest()
    {
        for (var left = monsterModelData.restSeconds + FadeSeconds; left > 0 && isDead; left -= BattleTime.GetDeltaTime())
        {
            Fade(left / FadeSeconds);
            yield return Wait.Frame;
        }

        // Something may have revived it.
        if (!isDead)
            Fade(1);
    }

    private void Fade(float alpha)
    {
        foreach (var movie in equipManager.movies)
            movie.alphaGrab = Math.Min(alpha, 1);
    }

    private void CreateEffect(DeadEffectData step)
    {
        foreach (var template in step.resourceIDs)
        {
            var effect = string.IsNullOrEmpty(step.positionBone)
                ? Game.CreateDisplayEffect(OnTheSpot(template, equipManager.sortingOrder))
                : equipManager.CreateEffectAtBone(new BoneEffectCreation
                {
                    effect = { path = template, extraSortingOrder = BoneEffectOrder },
                    boneName = step.positionBone,
                });
            if (step.removeOnUnitDisappear && effect is not null)
                effects.Add(effect);
        }

        if (monsterData.MonsterType == MonsterType.BOSS)
            SkillSound.Play(step.soundID, this);
        else
            Game.Play(step.soundID, Node);
    }

    private EffectCreation OnTheSpot(PrefabData template, int sortingOrder) =>
        new() { path = template, position = Node.Position, sortingOrder = sortingOrder, faceDirection = Direction, camp = camp };

    private void DestroyModel()
    {
        buffManager.Clear();
        skillManager.Clear();
        if (Disappears)
            RemoveModel();
        else
            Battle.instance.unitManager.corpses.Add(this);
    }
}
