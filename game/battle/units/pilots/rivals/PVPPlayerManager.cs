namespace Tideward.Battles.Units;

/// <summary>The squad of the other side in a relay. The next pilot takes the place of the one who has fallen.</summary>
public sealed class PVPPlayerManager : PlayerManager
{
    /// <summary>The player gives it no orders.</summary>
    public override void Init() { }

    public override void Init(PlayerUnit?[] group, StartPositionCreator formation)
    {
        Enlist(group, formation);
        PlayerList.ForEach(static pilot => pilot.Hide());
        SetCurrentPlayer(0);
    }

    public override PlayerUnit? SetCurrentPlayer(int index)
    {
        if (GetAlivePlayerIndex(index) is not (>= 0 and var place))
            return null;
        var previous = currentPlayer;
        var next = TakeTurn(place);
        if (previous == next)
            return next;
        previous?.Hide();
        next.Show();
        next.IsAutobot = true;
        if (previous is null)
            return next;

        // The next pilot was not there when the fight began.
        next.aiManager.RemoveDisable(Battle.instance.unitManager);
        next.moveManager.Position = previous.Position;
        next.faceDirectionManager.SetFaceDirection(previous.Direction, ignoreStateControl: true);
        ShowEffect(Battle.configData.switchRoleDisplayEffect, next);
        return next;
    }

    protected override void PlayerDeadHandler(UnitEvent death)
    {
        if (!isAllPlayerDead)
            Battle.instance.levelController.Run(HandOver());
    }
}
