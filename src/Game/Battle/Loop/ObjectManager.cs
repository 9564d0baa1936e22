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

    public void Init() => SkillObject.m_TimeScaleCount = 0;

    /// <summary>A free one, still hidden: show it before asking for the next.</summary>
    public SkillObject GetSkillObject()
    {
        if (Free(m_SkillObjList).OrNull() is { } free)
            return free;
        var made = Make<SkillObject>("objects/SkillObject");
        made.SetActive(false);
        m_SkillObjList.Add(made);
        return made;
    }

    public SetupObject GetSetupObject()
    {
        if (Free(m_SetupObjList).OrNull() is { } free)
            return free;
        var made = Make<SetupObject>("objects/SetupObject");
        m_SetupObjList.Add(made);
        made.Init();
        return made;
    }

    public SetupObjectBullet? GetSetupObjectBulletObject(string strKey) =>
        Take(m_DicBullet, ResourceManager.PLAY_SETUP_OBJECT_BULLET_BASE_PATH, strKey);

    public SetupObjectModel? GetSetupObjectModelObject(string strKey) =>
        Take(m_DicModel, ResourceManager.PLAY_SETUP_OBJECT_MODEL_BASE_PATH, strKey);

    /// <summary>Each frame of the battle.</summary>
    public void ObjectUpdate()
    {
        for (int i = 0; i < m_SetupObjList.Count; i++)
            if (m_SetupObjList[i].IsShown)
                Safely.Step(m_SetupObjList[i], static it => it.UpdateSetupObject());
    }

    /// <summary>Finds out anew what can be aimed at.</summary>
    public void ResetList()
    {
        m_PlayerSetupObject.Clear();
        m_EnemySetupObject.Clear();
        foreach (var it in m_SetupObjList)
            if (
                it.IsShown
                && it.m_ObjectStep == SetupObject.ObjectStep.Battle
                && it.m_SeupObjectData is { Is_target: true }
            )
                (it.data.is_player ? m_PlayerSetupObject : m_EnemySetupObject).Add(it);
    }

    /// <summary>Any one of the player's side, but never a mine. Only while there are some.</summary>
    public SetupObject? GetTargetPlayerSetupObject()
    {
        var drawn = m_PlayerSetupObject[PlayManager.Dice.Whole(0, m_PlayerSetupObject.Count)];
        return drawn.m_SeupObjectData?.Func == SETUP_OBJECT_DATA_LIST.FUNCTION.MineObject ? null : drawn;
    }

    public void SetAllObjectHide()
    {
        m_PlayerSetupObject.Clear();
        m_EnemySetupObject.Clear();
        for (int i = 0; i < m_SetupObjList.Count; i++)
            if (m_SetupObjList[i].IsShown)
                m_SetupObjList[i].Hide();
        for (int i = 0; i < m_SkillObjList.Count; i++)
            if (m_SkillObjList[i].IsShown)
                m_SkillObjList[i].Hide();
    }

    static Node Place => PlayManager.ins.mgrStage.m_SkillAndSetupObjectTran;

    static T? Free<T>(List<T> pool)
        where T : Component
    {
        foreach (var it in pool)
            if (!it.Node.IsActive)
                return it;
        return null;
    }

    static T? Take<T>(Dictionary<string, List<T>> pools, string path, string key)
        where T : FieldObject
    {
        if (pools.TryGetValue(key, out var pool) && Free(pool).OrNull() is { } free)
            return free;
        if (Template.TryMake<T>(path.Replace("??", key), Place) is not { } made)
            return null;
        made.Init();
        made.SetActive(false);
        if (pool is null)
            pools[key] = pool = [];
        pool.Add(made);
        return made;
    }

    static T Make<T>(string template)
        where T : Component => Template.Make<T>(template, Place);
}
