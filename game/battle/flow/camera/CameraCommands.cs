namespace Tideward.Battles.Flow;

/// <summary>Lets the camera follow again.</summary>
public sealed class CameraFollowCommand : UnitCommand
{
    protected override void Effect()
    {
        Battle.instance.cameraManager.cameraFollower.followEnable = true;
        Finish();
    }
}

/// <summary>Sends the camera to a point, or back to the pilot under control. It has finished when the camera is there.</summary>
public sealed class CameraMoveCommand : UnitCommand
{
    public Vector3 destination;
    public float moveTime = 0.5f;
    public bool isReturn;

    protected override void Effect()
    {
        var follower = Battle.instance.cameraManager.cameraFollower;
        if (isReturn && Battle.CurrentPlayer is { } pilot)
        {
            follower.SetFollowPlayer(pilot, moveTime, Finish);
            return;
        }

        follower.SetTempFollowVector3(destination, 0);
        follower.StartFollow(moveTime, Finish);
    }
}
