namespace Tideward.Harness.Balance.Fights.Mostly;

/// <summary>Whom a mission asks her to guard would not get along without her. Those of the story fight beside her.</summary>
internal sealed class GuardedAreInDanger : FightPromise
{
    private const float Danger = 0.5f;

    private readonly Dictionary<MonsterUnit, float> least = [];

    public override string Words => "what she has to guard falls below half now and then";

    public override float Least => 0.05f;

    public override int Enough => 4;

    public override void Look(Battle battle)
    {
        if (battle.sortie.Stage.SceneType == SceneType.StoryMission)
            return;
        foreach (var unit in battle.unitManager.allUnits)
        {
            if (unit is MonsterUnit { marks.isProtected: true } guarded)
                least[guarded] = MathF.Min(least.GetValueOrDefault(guarded, 1), unit.HPData.HpRatio);
        }
    }

    public override void End(Battle battle)
    {
        foreach (var (guarded, life) in least)
            Note(life < Danger ? 1 : 0, NameOf(guarded));
    }
}
