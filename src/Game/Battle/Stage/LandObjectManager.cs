using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Decides when a landmark comes, which one and where. It also knows the places themselves by name.</summary>
[One]
public sealed class LandObjectManager : Component
{
    [Fresh]
    public LandObject? m_ShowLand;

    [Fresh]
    public bool m_IsHaveLandMark;

    [Fresh]
    public MAP_DATA? m_MapData;

    [Fresh]
    public List<LANDMARK_DATA>? m_LandmarkList;

    [Fresh]
    public float m_NextCreateTime;

    [Fresh]
    public int m_CreateLandObjectCnt;

    /// <summary>One is being looked for, or there.</summary>
    [Fresh]
    public bool m_IsSearch;

    /// <summary>The next tile of the ground brings one.</summary>
    [Fresh]
    public bool m_IsCreate;

    /// <summary>When not 0, the next one comes this near.</summary>
    public float is_now_show;

    [ToBuild]
    public void Init() { }

    [ToBuild]
    public void SetData() { }

    [ToBuild]
    public void Reset() { }

    [ToBuild]
    public void UpdateLand() { }

    [ToBuild]
    public void SetCreateResearchRaderStartBtn(bool isCheck) { }

    [ToBuild]
    public void CheckLandMarkCreate() { }

    [ToBuild]
    public void LandMarkCreate() { }

    [ToBuild]
    public void CheckClear(List<string> check) { }

    /// <summary>A new place of this name, at the top of the scene. Its <see cref="BackgroundSpace.Init"/> is still to come.</summary>
    [ToBuild]
    public BackgroundSpace? GetSpace(string mapname) => default;

    [ToBuild]
    public bool isHaveLandMark() => default;

    [ToBuild]
    public void ResetSearch() { }
}
