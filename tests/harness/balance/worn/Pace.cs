/*
 * Tests whether a weapon fires as fast as its card says, by letting one pilot shoot in a staged
 * fight and counting her shots. All makes a claim for each suit's weapon in the hands of a pilot
 * the suit isn't for, and another with the armour's speed if one of the crew owns the suit. Refute
 * empties perks in the shared data, has Measure run the fight, and puts the perks back before it
 * compares. FiringRange watches that fight, notes when shots leave, and ends it.
 */
namespace Tideward.Harness.Balance.Worn;

/// <summary>The shots a second that the card of a weapon names.</summary>
/// <param name="Name">The weapon's.</param>
/// <param name="Pilot">Who tries it.</param>
/// <param name="Pieces">What she wears.</param>
/// <param name="Named">What the card says.</param>
/// <param name="IsSuitOn">The suit's own weapon fires.</param>
internal sealed record Pace(string Name, int Pilot, int[] Pieces, float Named, bool IsSuitOn) : Claim(Name)
{
    /// <summary>
    /// The tolerance is a share of the named speed, while the seconds are battle time, counted from
    /// the first shot.
    /// </summary>
    private const float Tolerance = 0.1f, Seconds = 10;

    public static new IEnumerable<Pace> All()
    {
        var crew = DatasManager.Gets<GirlData>().Where(pilot => CrewRunner.Crew.Contains(pilot.ID)).ToList();
        foreach (var suit in DatasManager.Gets<SuitData>())
        {
            int[] pieces = [.. suit.Pieces];
            var weapon = DatasManager.Get<WidgetData>(pieces[0])!;
            yield return new(weapon.Name, Outfit.StrangersTo(suit)[0], pieces, weapon.WeaponSpeed, false);
            if (crew.Find(pilot => pilot.SuitID == suit.ID) is { } own
                && DatasManager.TryGet1<MachineArmorData>(suit.MachineArmorID) is { } armour)
                yield return new($"{suit.SuitName}套裝", own.ID, pieces, armour.WeaponSpeed, true);
        }
    }

    public override IEnumerable<string> Refute(Battleground ground)
    {
        // The card names what the weapon does by itself.
        var restore = Outfit.All().Where(outfit => outfit.Pieces.Contains(Pieces[0]) || outfit.Pilots.Contains(Pilot))
            .SelectMany(outfit => outfit.Perks).Select(perk => perk.Empty()).Reverse().ToList();
        var pace = Measure(ground);
        // Last emptied comes back first. Outfits can share a skill, so a property of 5 may be
        // emptied twice, saving 5 and then 0; in this order 0 is written first and 5 stays.
        restore.ForEach(bringBack => bringBack());
        if (MathF.Abs(pace / Named - 1) > Tolerance)
            yield return $"shoots {pace:0.00} times a second, and its card says {Named:0.0}";
    }

    private float Measure(Battleground ground)
    {
        OwnSquad.Disband();
        OwnSquad.Join(Pilot, Pieces).IsActivated = IsSuitOn;
        List<float> shots = [];
        var range = new FiringRange(shots);
        // Shots are divided by the gaps between them: 21 shots over 10 seconds have 20 gaps, which
        // makes 2 a second.
        return ground.Fight(Fighter.Idle, seed: 1, StagedMinute.Sortie(), _ => (shots.Count - 1) / (shots[^1] - shots[0]), range.Watch);
    }

    /// <summary>Nobody shoots back, and she fires until her magazine is empty.</summary>
    private sealed class FiringRange(List<float> shots)
    {
        private PlayerUnit? pilot;

        public void Watch(Battle battle)
        {
            if (battle.levelController.levelStatus != LevelStatus.Running || battle.currentPlayer is not { } steered)
                return;
            // Listens once only, or each further frame would count the same bullet again.
            if (pilot is null)
            {
                pilot = steered;
                pilot.eventDispatcher.AddListener(UnitEquipEvent.CREATE_BULLET, (_, _) => Count());
            }

            foreach (var foe in battle.unitManager.enemys)
            {
                foe.aiManager.DisableAI(this, false);
                foe.HPData.Reset();
            }

            var weapon = pilot.equipManager.AttackFSMs[0];
            StagedMinute.PullTrigger(weapon);
            // Goes on while there are bullets and the time isn't up. Before the first shot no time
            // runs, so a slow start costs nothing.
            if (weapon.BulletNumber > 0 && !(shots is [var first, ..] && Battle.Time - first > Seconds))
                return;
            StagedMinute.Hold(Key.J, false);
            battle.levelController.levelStatus = LevelStatus.Won;
        }

        /// <summary>A spread of shots is one.</summary>
        private void Count()
        {
            // Bullets made at the same battle time add one entry, so the times strictly rise.
            if (shots is [] || shots[^1] < Battle.Time)
                shots.Add(Battle.Time);
        }
    }
}
