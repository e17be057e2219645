namespace Tideward.Data;

/// <summary>What a pilot wears, and what her talents have given her.</summary>
public static class PilotTraits
{
    extension(DataTools)
    {
        /// <summary>The skin that the player's pilot wears; for a pilot who is not the player's, her first one.</summary>
        public static GirlSkinData? GetGirlSkinDataByGrilId(int girlId)
        {
            var skinId = DataCenter.Data.Girls.GetValueOrDefault(girlId)?.CurrentSKinId
                ?? DatasManager.Get<GirlData>(girlId)?.BasicSkin;
            return skinId is { } id ? DatasManager.Get<GirlSkinData>(id) : null;
        }

        /// <summary>Of the pilot beside a player's name: a neighbour's wears her first skin, whatever the player's own has on.</summary>
        public static GirlSkinData? GetSkinBesideName(long playerId, int girlId) => playerId == DataCenter.Data.User.UserId
            ? DataTools.GetGirlSkinDataByGrilId(girlId)
            : DatasManager.TryGet1<GirlSkinData>(DatasManager.TryGet1<GirlData>(girlId)?.BasicSkin ?? 0);

        /// <summary>What the pilot signs the contract in: the outfit that her item of it holds, or else her first one.</summary>
        public static GirlSkinData? GetVowGirlSkinDataByGrilId(int girlId) => DatasManager.Get<GirlData>(girlId) is { } pilot
            ? DataTools.GirlSkinDataByItemUse(pilot.WeddingDress) ?? DatasManager.Get<GirlSkinData>(pilot.BasicSkin)
            : null;

        /// <summary>A pilot has every talent of the layers behind her, and those picked on the present one.</summary>
        public static bool JugeTalentActive(ProtoGirl pg, int talentID) =>
            talentID <= (pg.TalentLayer - 1) * TalentRewardData.PerLayer || pg.TalentID.Contains(talentID);

        /// <summary>The skills that the pilot's talents have unlocked, each at the level that the last of them gives it.</summary>
        public static List<int> GetGirlTalentSkill(ProtoGirl protoGirl, GirlData girlData)
        {
            var skills = new OrderedDictionary<int, int>();
            var firstLevels = DatasManager.TryGet1<TalentSpecialData>(protoGirl.Id)?.SkillUp ?? [];
            var talents = Enumerable.Range(1, Math.Max(1, protoGirl.TalentLayer) * TalentRewardData.PerLayer);
            foreach (var id in talents.Where(id => JugeTalentActive(protoGirl, id)))
            {
                if (DatasManager.TryGet1<TalentRewardData>(id)?.RewardOf(girlData.ProfessionType)
                    is [not 0, var slot, var level, ..]
                    && firstLevels.ElementAtOrDefault((int)slot - 1) is > 0 and var first)
                {
                    skills[first] = first + (int)level - 1;
                }
            }

            return [.. skills.Values];
        }
    }
}
