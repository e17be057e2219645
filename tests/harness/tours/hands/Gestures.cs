namespace Tideward.Harness.Tours;

/// <summary>What a player's finger does where a lesson points.</summary>
internal static class Gestures
{
    private const string HoldWord = "按住";

    extension(GuideCommand step)
    {
        /// <summary>Its words ask her to hold the button, and not to tap it.</summary>
        public bool AsksToHold => step.text.Contains(HoldWord);
    }
}
