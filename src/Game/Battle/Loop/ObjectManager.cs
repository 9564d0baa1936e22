using Vimra.Engine;

namespace Vimra.Game;

/// <summary>What skills place in the battle's space: areas, things that are set up, and their bullets and models. A hidden one is free.</summary>
[One]
public sealed class ObjectManager : Component
{
    public readonly List<SkillObject> m_SkillObjList = [];
    public readonly List<SetupObject> m_SetupObjList = [];

    // By their key.
    public readonly Dictionary<string, List<SetupObjectBullet>> m_DicBullet = [];
    public readonly Dictionary<string, List<SetupObjectModel>> m_DicModel = [];

    // Those of each side that can be aimed at in this frame.
    public readonly List<SetupObject> m_PlayerSetupObject = [];
    public readonly List<SetupObject> m_EnemySetupObject = [];

    public Node m_Tran => Node;

    [ToBuild]
    public void Init() { }

    /// <summary>A free one, still hidden.</summary>
    [ToBuild]
    public SkillObject GetSkillObject() => default!;

    [ToBuild]
    public SetupObject GetSetupObject() => default!;

    [ToBuild]
    public SetupObjectBullet? GetSetupObjectBulletObject(string strKey) => default;

    [ToBuild]
    public SetupObjectModel? GetSetupObjectModelObject(string strKey) => default;

    /// <summary>Each frame of the battle.</summary>
    [ToBuild]
    public void ObjectUpdate() { }

    /// <summary>Finds out anew what can be aimed at.</summary>
    [ToBuild]
    public void ResetList() { }

    /// <summary>Any one of the player's side, but never a mine. Only while there are some.</summary>
    [ToBuild]
    public SetupObject? GetTargetPlayerSetupObject() => default;

    [ToBuild]
    public void SetAllObjectHide() { }
}
