namespace Tideward.Battles.Skills;

/// <summary>A trigger with something to do when the battle starts, or at once if it is already under way.</summary>
public abstract class OpeningTrigger : AbstractUnitTrigger
{
    private IEventDispatcher? awaited;

    protected abstract void Open();

    protected override void OnEnable()
    {
        // A pause does not make the start come again: a unit that joins during one must not wait for it.
        if (Battle.instance.levelController.levelStatus == LevelStatus.Running)
        {
            Open();
            return;
        }

        awaited = Battle.instance.eventDispatcher;
        awaited.AddListener(BattleEvent.BATTLE_START, HearStart);
    }

    protected override void OnDisable() => StopWaiting();

    private void HearStart()
    {
        StopWaiting();
        Open();
    }

    private void StopWaiting()
    {
        awaited?.RemoveListener(BattleEvent.BATTLE_START, HearStart);
        awaited = null;
    }
}

/// <summary>The battle has begun.</summary>
public sealed class BattleStartTrigger : OpeningTrigger
{
    protected override void Open()
    {
        TriggerInfo.eventType = BattleEvent.BATTLE_START;
        CallOnTrigger();
    }
}
