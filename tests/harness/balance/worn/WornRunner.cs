namespace Tideward.Harness.Balance.Worn;

/// <summary>
/// Puts on whatever a pilot can wear, and lets her fight the same minute with each of its promises and without. One that changes
/// nothing is not kept, and none may cost her what her comrades have given her. Weapons must shoot as fast as their cards say.
/// </summary>
internal static class WornRunner
{
    /// <summary>What a child process is started with, which then is asked about one claim after the other.</summary>
    public const string TrialCommand = "worn-trial";

    private const int FirstOfGear = 430_000, LastOfGear = 470_000;

    /// <param name="names">Only claims whose names contain one of these words are tried; without any, all are.</param>
    public static int Run(string[] names)
    {
        DatasManager.LoadNow(ContentFolder.Packaged);
        var claims = UnknownWordException.Pick(Claim.All().Index(), names, (each, name) => each.Item.Name.Contains(name));
        var refuted = Jobs.Run(claims, each => Jobs.AskWorker<int, string[]>(TrialCommand, each.Index));
        var faults = 0;
        foreach (var ((_, claim), found) in claims.Zip(refuted))
        {
            faults += found.Length;
            foreach (var fault in found)
                Console.WriteLine($"MISSED {claim.Name}: {fault}");
        }

        Console.WriteLine($"{claims.Sum(each => each.Item is Outfit outfit ? outfit.Perks.Count : 1)} promises, {faults} broken");
        return faults == 0 ? 0 : 1;
    }

    public static int Answer()
    {
        Log.ToConsole = false;
        using var ground = new Battleground();

        // What may happen, does. Only what brings energy keeps its chance, unless it comes from gear, or nobody would ever lack any.
        foreach (var effect in DatasManager.Gets<SkillSpecialEffectData>()
            .Where(row => row.ID is > FirstOfGear and < LastOfGear || row.AddEffectType != AddEffectType.GainPower))
            effect.SkillTriggerProb = 1;
        var claims = Claim.All();
        return Jobs.Serve<int, string[]>(claim => [.. claims[claim].Refute(ground)]);
    }
}
