namespace Tideward.Battles.AI;

/// <summary>Turns all members one way, or to the team's target.</summary>
public sealed class TeamFaceDirection : TeamAction
{
    public FaceDirection faceDirection = FaceDirection.Left;

    /// <summary>Where they look when they have no target to face.</summary>
    public FaceDirection defaultFaceDirection = FaceDirection.Left;

    protected override void OnStart()
    {
        if (faceDirection == FaceDirection.Unchanged)
            Log.Error($"{nameof(TeamFaceDirection)}朝向目标为不变,动作没有意义!");
        var faced = faceDirection == FaceDirection.Target ? team.target : null;
        var side = faceDirection == FaceDirection.Target ? defaultFaceDirection : faceDirection;
        foreach (var member in units)
        {
            if (faced != null)
                member.SetFaceDirection(faced.Position);
            else if (side != FaceDirection.Unchanged)
                member.SetFaceDirection(side == FaceDirection.Right ? FaceDirectionType.Right : FaceDirectionType.Left);
        }
    }
}
