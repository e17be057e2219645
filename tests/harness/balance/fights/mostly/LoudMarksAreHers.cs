namespace Tideward.Harness.Balance.Fights.Mostly;

/// <summary>The loud tone of marked ground means whoever steers: she stands in it.</summary>
internal sealed class LoudMarksAreHers : FightPromise
{
    /// <summary>A body at the edge may be struck, too.</summary>
    private const float Edge = 4;

    private const float SecondsToSettle = 0.1f;

    private readonly List<(BaseAtom Sound, BaseUnit Caster, float Until)> news = [];

    private static string Tone => DatasManager.Get<CriTableData>(SkillArea.MarkedSound)!.CueName;

    public override string Words => "the tone of marked ground is loud if she stands in it, and only then";

    public override float Least => 0.9f;

    public override void Hear(BaseAtom sound)
    {
        if (sound.cueName == Tone && sound.follower?.Get<BaseUnit>() is { } caster)
            news.Add((sound, caster, Battle.Time + SecondsToSettle));
    }

    public override void Look(Battle battle)
    {
        foreach (var heard in news.FindAll(heard => Battle.Time >= heard.Until))
        {
            news.Remove(heard);
            if (battle.currentPlayer is not { isDead: false } pilot || Mark.Of(heard.Caster) is not { } mark)
                continue;
            var isLoud = heard.Sound.category == SkillArea.Warning;
            var distance = mark.DistanceTo(pilot.Position);
            if (distance <= 0 || isLoud)
                Note(isLoud && distance < Edge, mark.IsRound ? "circles" : "lanes", isLoud ? $"loud, {distance:0} away" : "quiet");
        }
    }
}
