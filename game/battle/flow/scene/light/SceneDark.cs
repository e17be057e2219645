namespace Tideward.Battles.Flow;

/// <summary>Asks the battle to darken its scenery for as long as it is enabled. The darkest wish counts.</summary>
public sealed class SceneDark : Component
{
    /// <summary>From 0 to 1. A timeline may move it.</summary>
    public float value;

    protected override void OnStep()
    {
        if (Battle.HasInstance)
            Battle.instance.levelController.scenery.SetSceneDark(this, value);
    }

    protected override void OnDisable()
    {
        if (Battle.HasInstance)
            Battle.instance.levelController.scenery.RemoveSceneDark(this);
    }
}
