namespace Tideward.Harness.Balance;

/// <summary>Who fights a trial: the automatic fight under one of the three orders to the team, or scripted hands.</summary>
internal enum Fighter
{
    Engage = GroupActionMode.Normal,
    Gather = GroupActionMode.Gather,
    Avoid = GroupActionMode.Avoid,
    Idle,
    Hold,
    Play,
    Beginner,
    New,
}
