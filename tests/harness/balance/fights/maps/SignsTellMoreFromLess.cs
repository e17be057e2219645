using Tideward.Map;

namespace Tideward.Harness.Balance.Fights.Maps;

/// <summary>The sign beside a face tells whether the ground there helps or hinders.</summary>
internal sealed class SignsTellMoreFromLess : MapPromise
{
    /// <summary>For each sign, whether it has been seen on somebody who has more than usual.</summary>
    private readonly Dictionary<Sprite, bool> meanings = [];

    public override string Words => "no sign stands for more as well as for less";

    public override void Look()
    {
        foreach (var squad in Map.navPlayers)
            Read(squad);
        foreach (var piece in Map.navAIs)
            Read(piece);
    }

    private void Read(NavAgent agent)
    {
        if (agent is { Speed: 1, Property: 1 } or { Paralysis: true } or { BuffInvisible: true } or { BeDetected: true }
            || agent.Pin.Badges is not [var sign])
            return;
        var isMore = agent.Speed * agent.Property > 1;
        if (meanings.TryAdd(sign, isMore) || meanings[sign] != isMore)
            Note(meanings[sign] == isMore, sign.Name, $"{agent.Node.Name}, pace {agent.Speed:0.0}, strength {agent.Property:0.0}");
    }
}
