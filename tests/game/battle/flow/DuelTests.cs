/*
 * Pits a team of pilots against rival pilots, once with both teams whole and once as a relay.
 * Rivals are felled by DieCompel rather than by fighting, so the tests decide when each one falls
 * and can check the level's status in between. In the whole-team duel both rivals stand in
 * Units.enemys, while the relay keeps its single active rival in opponentPlayerManager.
 */
using Tideward.Debugging;

namespace Tideward.Tests.Battles;

/// <summary>Two teams of pilots against each other.</summary>
public sealed class DuelTests : BattleTest
{
    [Fact]
    public void A_duel_is_won_when_the_whole_other_team_has_fallen()
    {
        Start(new DuelSortie([Mio, Sable], [Oda, Yun], relay: false));
        Until(() => Units.enemys.Count == 2);
        Assert.IsType<PVPLevelKillEnemyPlayer>(Level.level);
        Assert.All(Units.enemys, rival => Assert.Equal(FaceDirectionType.Left, rival.Direction));

        Units.enemys[0].DieCompel(null, true, false);
        Seconds(1);
        Assert.False(Level.IsOver);
        // The first rival may still be listed, so the survivor is looked up by isDead instead of
        // by index.
        Units.enemys.Find(rival => !rival.isDead)!.DieCompel(null, true, false);
        Until(() => Level.levelStatus == LevelStatus.Won, seconds: 5);
    }

    [Fact]
    public void In_a_relay_the_next_rival_takes_the_place_of_the_one_who_has_fallen()
    {
        Start(new DuelSortie([Mio], [Oda, Yun], relay: true));
        var rivals = Units.opponentPlayerManager;
        Until(() => rivals.currentPlayer is not null);
        var first = rivals.currentPlayer!;
        Assert.Equal([first], Units.units[Camp.PVP]);
        Assert.Equal($"Player0{first.GirlID}_PVP", first.Node.Name);
        Assert.Empty(first.skillManager.skills);
        Seconds(4);
        Assert.True(Lost(Pilot) > 0 || Lost(first) > 0, "nobody fights");

        // Read before the fall, because the next rival must appear within 1 of this x while the
        // first one's node is switched off.
        var place = first.Position;
        first.DieCompel(null, true, false);
        Until(() => rivals.currentPlayer != first, seconds: 3);
        var next = rivals.currentPlayer!;
        Assert.Equal(place.X, next.Position.X, 1f);
        Assert.False(first.Node.Active);
        Seconds(3);
        Assert.True(next.aiManager.isAIEnabled);
        next.DieCompel(null, true, false);
        Until(() => Level.levelStatus == LevelStatus.Won, seconds: 5);
    }
}
