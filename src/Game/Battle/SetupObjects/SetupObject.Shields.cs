using Vimra.Engine;
using static Vimra.Game.SETUP_OBJECT_DATA_LIST;
using SKILLFNC_VALUE_TYPE = Vimra.Game.SKILLFUNCTION_DATA_LIST.SKILLFNC_VALUE_TYPE;

namespace Vimra.Game;

// Objects that stand in the line of fire: shields, and absorbers, which take hits until they are full.
public partial class SetupObject
{
    /// <summary>The number of hits that an absorber has taken.</summary>
    [NotCopied]
    public int m_HitCount;

    /// <summary>The number of hits at which an absorber is full; 0 if it never is.</summary>
    [NotCopied]
    public int m_MaxHitCount;

    // Rows of the table of effects.
    const int Explosion = 33;
    const int BombWarning = 173;
    const int IonBlast = 175;
    const int ShieldOpens = 188;
    const int ShieldStands = 190;
    const int StunWarning = 217;
    const int IonWarning = 218;

    // Rows of the table of sounds.
    const int IonSound = 2008;
    const int GravitySound = 2013;
    const int ShieldOpensSound = 2035;
    const int WarningSound = 2038;
    const int AbsorberHum = 2041;
    const int ExplosionSound = 2042;

    /// <summary>The radius of the shield in the field.</summary>
    const float ShieldRadius = 13;
    const float ShieldOpenSeconds = 1;

    /// <summary>The share of its hits from which on an absorber warns.</summary>
    const float WarnsFrom = 0.6f;

    // The opponents in a burst. One list is enough, because no burst begins within another.
    static readonly List<FieldShip> struck = Scenes.ListOf<FieldShip>();

    /// <summary>Opens the shield. It stands before the object counts as working.</summary>
    IEnumerable<Wait> ShieldGenerator()
    {
        PlayManager.ins.mgrEffect.ShowEffectBundle(
            Utility.GetEffectName(ShieldOpens),
            tran.Position,
            result: null,
            tran
        );
        SoundManager.PlayAt(ShieldOpensSound, tran.Position);
        yield return Wait.Seconds(ShieldOpenSeconds, this);
        StartRoutine(shielding);
    }

    /// <summary>Shows the shield until the object ends.</summary>
    IEnumerable<Wait> KeepShield()
    {
        var shield = Shine(ShieldStands);
        // Shots hit the shield, not the object that raises it.
        model.OrNull()?.SetColSize(ShieldRadius / BattleSides.RadiusOf(this));
        try
        {
            while (!m_IsDestroy)
                yield return Wait.Frame;
        }
        finally
        {
            shield.End();
            model.OrNull()?.SetColSize(1);
        }
    }

    /// <summary>Lets the absorber glow more with every hit, warn when it is nearly full, and burst when it is full.</summary>
    IEnumerable<Wait> HitAbsorbBombObject()
    {
        m_MaxHitCount = Value(SKILLFNC_VALUE_TYPE.MaxHitCount);
        var hum = SoundManager.PlayAt(AbsorberHum, tran.Position, tran);
        ShownEffect? warning = null;
        try
        {
            // An absorber that can take no hits never bursts.
            while (m_HitCount < m_MaxHitCount || m_MaxHitCount == 0)
            {
                float share = m_MaxHitCount == 0 ? 0 : (float)m_HitCount / m_MaxHitCount;
                if (model != null)
                    model.Charge = share;
                if (share > WarnsFrom && Warning > 0 && warning is null)
                {
                    warning = Shine(Warning);
                    SoundManager.PlayAt(WarningSound, tran.Position);
                }
                yield return Wait.Frame;
            }
        }
        finally
        {
            warning?.End();
            hum.OrNull()?.Hide();
        }
        Discharge();
        ShowTimeEnd();
    }

    /// <summary>The effect that warns of a full absorber; 0 for none.</summary>
    int Warning =>
        Kind switch
        {
            FUNCTION.HitAbsorbBombObject => BombWarning,
            FUNCTION.HitAbsorbEMPObject => StunWarning,
            FUNCTION.HitAbsorbIonType3Object => IonWarning,
            _ => 0,
        };

    /// <summary>Lets a full absorber burst, as its kind does.</summary>
    void Discharge()
    {
        switch (Kind)
        {
            case FUNCTION.HitAbsorbBombObject:
                ShowBurst(Explosion, ExplosionSound);
                RadiusDemage(buffs: null);
                break;
            case FUNCTION.HitAbsorbEMPObject:
                ShowBurst(ShipSkill.StunWaveEffect, ShipSkill.StunWaveSound);
                ShipSkill.Stun(this, tran.Position, Area, Seconds(SKILLFNC_VALUE_TYPE.ApplyTime), function);
                break;
            case FUNCTION.HitAbsorbIonType3Object:
                ShowBurst(IonBlast, IonSound);
                RadiusDemage(ShipSkill.GetEnemyBuffList(function));
                break;
            case FUNCTION.HitAbsorbGFieldObject:
                SoundManager.PlayAt(GravitySound, tran.Position);
                if (m_ShipSkill != null)
                    PlayManager
                        .ins.mgrObject.GetSkillObject()
                        .Set(function, m_Skill, m_ShipSkill, tran.Position, m_OrgSkill);
                break;
        }
    }

    /// <summary>Shows a burst as large as the area of the skill.</summary>
    void ShowBurst(int effect, int sound)
    {
        ShownEffect.Request(this, effect, tran.Position, Area, static (area, it) => it.SetScale(area));
        SoundManager.PlayAt(sound, tran.Position);
    }

    /// <summary>Damages all opponents in the area of the skill.</summary>
    /// <param name="buffs">The debuffs that they get; null for none.</param>
    void RadiusDemage(List<int>? buffs)
    {
        float rate = m_Skill.rate_power * m_SeupObjectData!.Rate_power_apply;
        var type = m_Skill.Damage_Armor_Type;
        string flash = Utility.GetHitEffectName(Bullet.EFFECT_TYPE.EffectHitPlayer, m_Skill.model);
        BattleSides.FindOpponents(data.is_player, tran.Position, Area, struck, isFriendsShipAlone: true);
        foreach (var it in struck)
        {
            PlayManager.ins.mgrEffect.ShowEffectBundle(flash, it.GetColTarget());
            SoundManager.PlayAt(m_Skill.GetDamageSound(it.data.shield > 0), it.GetColTarget());
            // Placed objects have no armour.
            var made = it is SetupObject ? DAMAGE_ARMOR_TYPE.None : type;
            it.Damage(PowerAgainst(it, rate), this, made, bullet: null, DAMAGE_FONT_TYPE.DamageType);
            if (buffs is { Count: > 0 } && it is ShipSkill ship && m_ShipSkill != null)
                ship.AddBuffList(buffs, m_ShipSkill.data, m_Skill, rate, power2: -1);
        }
    }

    /// <summary>The power of the object's burst against one opponent.</summary>
    /// <param name="rate">The factor of the skill on the object's power.</param>
    float PowerAgainst(FieldShip opponent, float rate) =>
        opponent switch
        {
            SetupObject => data.power * rate,
            // Volunteers, the only ones in the list of enemies that enemies can hit, take the plain power.
            Enemy when !data.is_player => data.power,
            _ => Utility.GetPower(opponent.data.Armor_type, m_Skill.Damage_Armor_Type, data.power, rate, opponent.data),
        };
}
