namespace Tideward.Battles.Effects;

/// <summary>Display effects, in a battle and in the pages that show a mecha.</summary>
public static class EffectShortcuts
{
    extension(Game)
    {
        /// <returns>Null when the template is missing, or is still being loaded.</returns>
        public static DisplayEffect? CreateDisplayEffect(in EffectCreation creation) =>
            EffectManager.Instance.CreateEffect(creation);

        public static DisplayEffect? CreateDisplayEffectAtBone(in BoneEffectCreation creation) =>
            EffectManager.Instance.CreateEffectAtBone(creation);
    }
}
