namespace Tideward.Battles.Skills;

/// <summary>Something that is set off and may take a while.</summary>
public interface ICastable
{
    bool IsEnableToCast { get; }

    bool IsCasting { get; }

    void Cast();

    void Stop();
}

/// <summary>Something that must be told when its owner is done with it.</summary>
public interface IDestroy
{
    void Destroy();
}

/// <summary>What a <see cref="SkillManager"/> holds: a main skill or a bare action skill.</summary>
public interface ISkill : ICastable, IDestroy
{
    int ID { get; }
}
