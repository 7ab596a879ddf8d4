using System.Collections.Generic;
using Engine;

namespace Mobu;

/// <summary>Two pictures for each class.</summary>
public class CardClassSpriteConfig
{
    public List<SpriteInfo> _spriteInfos = [];

    public class SpriteInfo
    {
        public MobuClass mobuClass;
        public Sprite sprIcon;
        public Sprite sprBG;
    }

    /// <summary>Null for a class without pictures.</summary>
    public SpriteInfo Get(MobuClass mobuClass) => _spriteInfos.Find(info => info.mobuClass == mobuClass);
}
